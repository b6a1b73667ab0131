using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>Remembers both hands, and finds out what has changed in them since the last comparison.</summary>
sealed class HandSnapshot
{
    readonly Dictionary<PlayerInfo, int> previousNetGains = [];

    /// <summary>Cards that an effect has created in a hand. Each of them is reported only once.</summary>
    readonly HashSet<RuntimeCard> reportedCards = [];

    /// <summary>The local player's hand at the last comparison. The opponent's cards are not known.</summary>
    List<RuntimeCard> previousHand = [];

    /// <param name="getNetGain">Returns how many more cards a player has received than lost so far. Played cards and
    /// the one that is drawn in each turn do not count.</param>
    public List<Outcome> UpdateAndFindChanges(GameState match, Func<PlayerInfo, int> getNetGain)
    {
        var changes = new List<Outcome>();
        foreach (var player in match.players.Values)
        {
            var (netGain, createdCards) = (getNetGain(player), UpdateAndFindCreatedCards(match, player));
            var lostCards = player.IsLocalPlayer ? UpdateAndFindLostCards(match, player) : [];
            if (previousNetGains.TryGetValue(player, out var previousNetGain))
                changes.AddRange([
                    new(GetHeroTarget(player),
                        cards: netGain - previousNetGain - createdCards.Count + lostCards.Count),
                    .. createdCards.Select(static card =>
                        new Outcome(GetCardTarget(card), cardChange: CardChange.Added) { IsNewInHand = true }),
                    .. lostCards.Select(static card =>
                        new Outcome(GetCardTarget(card), cardChange: CardChange.Removed, cards: -1)),
                ]);
            previousNetGains[player] = netGain;
        }
        changes.RemoveAll(static change => change.IsEmpty);
        return changes;
    }

    List<RuntimeCard> UpdateAndFindCreatedCards(GameState match, PlayerInfo player) =>
        player.hand.cards.FindAll(card => match.effectSolver!.IsCreatedCard(card.instanceId)
            && reportedCards.Add(card));

    /// <summary>
    /// Finds the cards that the player has lost during the opponent's turn. In the player's own turn, cards leave the
    /// hand because they are played.
    /// </summary>
    List<RuntimeCard> UpdateAndFindLostCards(GameState match, PlayerInfo player)
    {
        var (hand, oldHand) = (player.hand.cards, previousHand);
        previousHand = [.. hand];
        return match.GetOppositePlayer(player.photonID) is not { isActivePlayer: true } ? []
            : oldHand.FindAll(card => !hand.Contains(card) && !player.board.cards.Contains(card));
    }
}
