CREATE INDEX players_name ON players (lower(display_name));
