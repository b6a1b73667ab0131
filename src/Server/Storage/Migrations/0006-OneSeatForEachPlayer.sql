-- Whoever sat in two rooms at once keeps one of the seats.
UPDATE connections SET room = NULL WHERE room IS NOT NULL
    AND id NOT IN (SELECT MAX(id) FROM connections WHERE room IS NOT NULL GROUP BY player_id);
CREATE UNIQUE INDEX connections_seat ON connections (player_id) WHERE room IS NOT NULL;

-- A match is noted when its players register, begins with the first turn, and waits for one of them at a time.
ALTER TABLE match_parts ADD COLUMN has_begun INTEGER NOT NULL DEFAULT 1;
ALTER TABLE match_parts ADD COLUMN awaited_since BIGINT;
