using Korvu.Gameplay;
using Korvu.Rules.Match;
using Korvu.Rules.Simulation;
using Korvu.Server.Matches;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// The referee's copy of a match between two players without cards. At the start of each turn, the active player takes
/// damage, because the deck is empty.
/// </summary>
sealed class RefereeCopy : IMatchEnvironment
{
    readonly MatchRules rules = new(Records.Content.GameTables.Shipped);

    public RefereeCopy(params int[] viewIds)
    {
        Match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        Match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        Match.Ended += (player, _) => DefeatedPlayerId = player.photonID;
        foreach (var viewId in viewIds)
        {
            var seat = new Seat(viewId, belongsToThisDevice: false);
            Match.Register(new PlayerInfo(this, seat, seat) { korvPower = rules.CreatePower(0) }, []);
        }
    }

    public RefereedMatch Match { get; }

    /// <summary>The view id of the player who has lost, or 0.</summary>
    public int DefeatedPlayerId { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    /// <summary>
    /// Chooses the player's starting hand. It is empty, or contains only the coin card if the other player begins.
    /// </summary>
    public StartingHandSelectionMessage ChooseHand(int viewId)
    {
        CardID[] cards = viewId == Match.CurrentPlayer ? [] : [new(rules.Tables.MatchSettings.ManaCoinCardID, false)];
        var choice = new StartingHandSelectionMessage { playerNetId = viewId, cardIds = cards };
        Assert.True(Match.AcceptHand(viewId, choice));
        return choice;
    }
}
