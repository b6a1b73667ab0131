using Korvu.Gameplay;
using Korvu.Rules.Match;
using Korvu.Rules.Simulation;
using Korvu.Server.Matches;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// The referee's copy of a match. Both decks are empty, and drawing from an empty deck hurts, so the active player
/// takes damage at the start of each turn.
/// </summary>
sealed class RefereeCopy : IMatchEnvironment
{
    readonly GameRules rules = new(Records.Content.GameTables.Shipped);

    /// <param name="viewIds">The ids of the players' network objects, which identify the players in a match.</param>
    public RefereeCopy(params int[] viewIds)
    {
        Match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        Match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        Match.Ended += (loser, _) => LoserIdInMatch = loser.photonID;
        foreach (var viewId in viewIds)
        {
            var player = new Rules.Simulation.StubPlayer(viewId, belongsToThisDevice: false);
            Match.Register(new PlayerInfo(this, player, player) { korvPower = rules.CreatePower(id: 0) }, deck: []);
        }
    }

    public RefereedMatch Match { get; }

    /// <summary>The view id of the loser, or 0 while nobody has lost.</summary>
    public int LoserIdInMatch { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    public StartingHandSelectionMessage ChooseHand(int viewId)
    {
        CardID[] cards =
            viewId == Match.CurrentPlayer ? [] : [new(rules.Tables.MatchSettings.ManaCoinCardID, _isGold: false)];
        var choice = new StartingHandSelectionMessage { playerNetId = viewId, cardIds = cards };
        Assert.True(Match.TryDealStartingHand(viewId, choice));
        return choice;
    }
}
