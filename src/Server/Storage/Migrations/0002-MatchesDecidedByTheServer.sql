-- Nobody is in a match while the server starts for the first time after this change, so the old parts may go.
DROP TABLE match_parts;

CREATE TABLE match_parts (
    room_id TEXT NOT NULL,
    game INTEGER NOT NULL,
    player_id TEXT NOT NULL REFERENCES players ON DELETE CASCADE,
    mode INTEGER NOT NULL,
    started BIGINT NOT NULL,
    ended BIGINT,
    verdict INTEGER,
    in_doubt INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (room_id, game, player_id));
CREATE INDEX match_parts_player ON match_parts (player_id, started);
