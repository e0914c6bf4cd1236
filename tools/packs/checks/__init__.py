"""The content checker: finds what tables, templates and code name but the content lacks."""

from ..sources import CODE, CONTENT, RES
from .code import check_code
from .references import check_references
from .stock import Stock
from .templates import check_templates
from .translations import check_translations


def check(packs, problems):
    """For packs that were built without a fault."""
    stock = Stock(packs)
    check_references(CONTENT / "references.txt", CONTENT / "tables", stock, problems)
    check_templates(packs, stock, problems)
    check_translations([RES / "texts", CONTENT / "texts"], CONTENT / "terms.txt", problems)
    check_code(CODE, stock, problems)
