using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>Finds out which players have gained or lost cards since the last time.</summary>
sealed class HandSnapshot
{
    readonly Dictionary<PlayerInfo, int> before = [];

    /// <summary>Cards that were created in a hand and have already been reported.</summary>
    readonly HashSet<RuntimeCard> reportedCards = [];

    /// <summary>The cards in the player's own hand. If some are lost, their names can be shown.</summary>
    List<RuntimeCard> held = [];

    /// <param name="cardsWon">Returns how many additional cards a player has gained so far, not counting the normal
    /// draw of each turn.</param>
    public List<Outcome> FindChanges(GameState match, Func<PlayerInfo, int> cardsWon)
    {
        var changes = new List<Outcome>();
        foreach (var player in match.players.Values)
        {
            var (count, given) = (cardsWon(player), FindCreatedCards(match, player));
            var lost = player.IsOurs ? FindLosses(match, player) : [];
            if (before.TryGetValue(player, out var old))
                changes.AddRange([
                    new(HeroOf(player), cards: count - old - given.Count + lost.Count),
                    .. given.Select(static card => new Outcome(TargetOf(card), fate: Fate.Appears) { IsInHand = true }),
                    .. lost.Select(static card => new Outcome(TargetOf(card), fate: Fate.Dies, cards: -1)),
                ]);
            before[player] = count;
        }
        changes.RemoveAll(static change => change.IsEmpty);
        return changes;
    }

    List<RuntimeCard> FindCreatedCards(GameState match, PlayerInfo player) =>
        player.hand.cards.FindAll(card => match.effectSolver!.IsCreatedCard(card.instanceId)
            && reportedCards.Add(card));

    /// <summary>
    /// The cards that the player has lost during the opponent's turn. In the player's own turn, cards leave the hand
    /// because they are played.
    /// </summary>
    List<RuntimeCard> FindLosses(GameState match, PlayerInfo player)
    {
        var (hand, earlier) = (player.hand.cards, held);
        held = [.. hand];
        return match.GetOppositePlayer(player.photonID) is not { isActivePlayer: true } ? []
            : earlier.FindAll(card => !hand.Contains(card) && !player.board.cards.Contains(card));
    }
}
