-- Two rows for each two who met by a search and never began to play.
CREATE TABLE missed_matches (
    player_id TEXT NOT NULL,
    other_id TEXT NOT NULL,
    missed BIGINT NOT NULL,
    PRIMARY KEY (player_id, other_id));
