using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>Finds out what has changed in the players' hands since the last update.</summary>
sealed class HandChangeTracker
{
    readonly Dictionary<PlayerInfo, int> previousNetCardGains = [];
    readonly HashSet<RuntimeCard> reportedCreatedCards = [];
    List<RuntimeCard> previousLocalHand = [];

    /// <param name="getNetCardGain">
    /// Returns how many more cards a player has received than lost in this match. Played cards do not count as lost,
    /// and the card that is drawn in each turn does not count as received.
    /// </param>
    public List<Outcome> UpdateAndFindChanges(GameState match, Func<PlayerInfo, int> getNetCardGain)
    {
        var changes = new List<Outcome>();
        foreach (var player in match.players.Values)
        {
            var (netCardGain, createdCards) = (getNetCardGain(player), UpdateAndFindCreatedCards(match, player));
            var lostCards = player.IsLocalPlayer ? UpdateAndFindLostCards(match, player) : [];
            if (previousNetCardGains.TryGetValue(player, out var previousNetCardGain))
                changes.AddRange([
                    new(GetHeroTarget(player),
                        cards: netCardGain - previousNetCardGain - createdCards.Count + lostCards.Count),
                    .. createdCards.Select(static card =>
                        new Outcome(ToTarget(card), addOrRemove: AddOrRemove.Added) { WasCreatedInHand = true }),
                    .. lostCards.Select(static card =>
                        new Outcome(ToTarget(card), addOrRemove: AddOrRemove.Removed, cards: -1)),
                ]);
            previousNetCardGains[player] = netCardGain;
        }
        changes.RemoveAll(static change => change.IsTargetUnchanged);
        return changes;
    }

    List<RuntimeCard> UpdateAndFindCreatedCards(GameState match, PlayerInfo player) =>
        player.hand.cards.FindAll(card => match.effectSolver!.IsCreatedCard(card.instanceId)
            && reportedCreatedCards.Add(card));

    /// <summary>Finds none in the player's own turn, because the missing cards may have been played.</summary>
    List<RuntimeCard> UpdateAndFindLostCards(GameState match, PlayerInfo player)
    {
        var (hand, oldHand) = (player.hand.cards, previousLocalHand);
        previousLocalHand = [.. hand];
        return match.GetOppositePlayer(player.photonID) is not { isActivePlayer: true } ? []
            : oldHand.FindAll(card => !hand.Contains(card) && !player.board.cards.Contains(card));
    }
}
