"""The pack builder: turns res/ and sample/content/ into what ships with the program and what the content server serves.

sample/content/README.md describes the sources.
"""
