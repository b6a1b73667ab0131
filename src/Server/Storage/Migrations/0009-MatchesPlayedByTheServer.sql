-- What the members of a room tell each other, each event in its place among all that the sender has told the receiver. Only those have content
-- that a match follows from.
CREATE TABLE told_events (
    room_id TEXT NOT NULL,
    sender INTEGER NOT NULL,
    receiver INTEGER NOT NULL,
    place INTEGER NOT NULL,
    game INTEGER,
    code INTEGER NOT NULL,
    content BYTEA NOT NULL,
    due BIGINT NOT NULL,
    PRIMARY KEY (room_id, sender, receiver, place));

ALTER TABLE match_parts DROP COLUMN in_doubt;
ALTER TABLE match_parts DROP COLUMN awaited_since;
-- The object that stands for the player in the room, and his creature.
ALTER TABLE match_parts ADD COLUMN figure INTEGER NOT NULL DEFAULT 0;
ALTER TABLE match_parts ADD COLUMN creature INTEGER NOT NULL DEFAULT 0;
-- Whether he says that he has won, which counts only where the server cannot know.
ALTER TABLE match_parts ADD COLUMN says_won INTEGER;
-- The number of this match among those of a day that somebody gave up early, 0 for one that was played.
ALTER TABLE match_parts ADD COLUMN gift INTEGER NOT NULL DEFAULT 0;
