using Korvu.Authoring.Tournament;
using Korvu.Records.Content;

namespace Korvu.Authoring.Tests;

public class TournamentTests
{
    /// <summary>
    /// Lets the computer opponents play against each other, to find cards that cause errors or endless matches.
    /// </summary>
    [Fact]
    public void Every_master_can_finish_a_match_with_every_other()
    {
        var files = new ContentFiles(ContentFiles.DefaultFolder);
        var cards = new MatchCards(new GameTables(files));
        var masters = files.Masters.ConvertAll(row =>
            new Contestant(row.Value.name, row.Value.discipline, row.Value.deck, row.Value.power));

        var endlessMatches =
            from first in masters
            from second in masters
            where first != second && new TournamentMatch(cards, first, second with { IsComputer = true }, seed: 1)
                .Play().WinnerIndex is null
            select $"{first.Name} against {second.Name}";

        Assert.Empty(endlessMatches);
    }
}
