using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>Finds out how many cards each player has gained or lost since the last comparison.</summary>
sealed class HandSnapshot
{
    readonly Dictionary<PlayerInfo, int> previousCounts = [];

    /// <summary>Cards that were created in a hand and have already been reported.</summary>
    readonly HashSet<RuntimeCard> reportedCards = [];

    /// <summary>
    /// The cards in the player's own hand at the last comparison. If some are lost, their names can be shown.
    /// </summary>
    List<RuntimeCard> previousHand = [];

    /// <param name="countGainedCards">Returns how many additional cards a player has gained so far, not counting the
    /// normal draw of each turn.</param>
    public List<Outcome> FindChanges(GameState match, Func<PlayerInfo, int> countGainedCards)
    {
        var changes = new List<Outcome>();
        foreach (var player in match.players.Values)
        {
            var (count, created) = (countGainedCards(player), FindCreatedCards(match, player));
            var lost = player.IsOurs ? FindLostCards(match, player) : [];
            if (previousCounts.TryGetValue(player, out var previousCount))
                changes.AddRange([
                    new(GetHeroTarget(player), cards: count - previousCount - created.Count + lost.Count),
                    .. created.Select(static card =>
                        new Outcome(GetCardTarget(card), cardChange: CardChange.Added) { IsInHand = true }),
                    .. lost.Select(static card =>
                        new Outcome(GetCardTarget(card), cardChange: CardChange.Removed, cards: -1)),
                ]);
            previousCounts[player] = count;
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
    List<RuntimeCard> FindLostCards(GameState match, PlayerInfo player)
    {
        var (hand, oldHand) = (player.hand.cards, previousHand);
        previousHand = [.. hand];
        return match.GetOppositePlayer(player.photonID) is not { isActivePlayer: true } ? []
            : oldHand.FindAll(card => !hand.Contains(card) && !player.board.cards.Contains(card));
    }
}
