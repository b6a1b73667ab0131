/*
 * Lets every master play every other one in both seats, so three masters would give six matches,
 * and collects the pairings that end without a winner. The fixed seed gives each match the same
 * random start in every run.
 */
using Korvu.Authoring.Tournament;
using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

public class TournamentTests
{
    [Fact]
    public void Every_master_can_finish_a_match_against_every_other_master()
    {
        var files = new ContentFiles(ContentFiles.DefaultFolder);
        var cards = new CardCatalogue(new GameTables(files));
        var masters = files.Masters.ConvertAll(row =>
            new Contestant(row.Value.name, row.Value.discipline, row.Value.deck, row.Value.power));

        // The first master plays like a SensiblePlayer, and the second like the game's computer opponents.
        var endlessMatches =
            from first in masters
            from second in masters
            where first != second
                && new TournamentMatch(cards, first, second with { PlaysLikeComputerOpponent = true }, seed: 1)
                    .Play().WinnerIndex is null
            select $"{first.Name} against {second.Name}";

        // The query is lazy: the matches are played only while this assertion enumerates it, and a
        // failure names the pairings.
        Assert.Empty(endlessMatches);
    }
}
