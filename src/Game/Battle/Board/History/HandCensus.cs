using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Gameplay;

/// <summary>Counts the cards in both hands, and tells who has won or lost some since the last time.</summary>
sealed class HandCensus
{
    readonly Dictionary<PlayerInfo, int> before = [];

    /// <summary>Cards that were made for a hand, and have been told.</summary>
    readonly HashSet<RuntimeCard> gifts = [];

    /// <summary>The player's own hand. What he loses of it he may know by name.</summary>
    List<RuntimeCard> held = [];

    /// <param name="cardsWon">How many cards a player has won until now, beyond those that his turns bring him.</param>
    public List<Outcome> Take(GameState match, Func<PlayerInfo, int> cardsWon)
    {
        var changes = new List<Outcome>();
        foreach (var player in match.players.Values)
        {
            var (count, given) = (cardsWon(player), FindGifts(match, player));
            var lost = player.IsOurs ? FindLosses(match, player) : [];
            if (before.TryGetValue(player, out var old))
                changes.AddRange([
                    new(HeroOf(player), cards: count - old - given.Count + lost.Count),
                    .. given.Select(static card => new Outcome(TargetOf(card), fate: Fate.Comes) { IsInHand = true }),
                    .. lost.Select(static card => new Outcome(TargetOf(card), fate: Fate.Falls, cards: -1)),
                ]);
            before[player] = count;
        }
        changes.RemoveAll(static change => change.IsNothing);
        return changes;
    }

    List<RuntimeCard> FindGifts(GameState match, PlayerInfo player) =>
        player.hand.cards.FindAll(card => match.effectSolver!.IsGift(card.instanceId) && gifts.Add(card));

    /// <summary>Cards that have left the player's hand in the opponent's turn. In his own he plays them.</summary>
    List<RuntimeCard> FindLosses(GameState match, PlayerInfo player)
    {
        var (hand, earlier) = (player.hand.cards, held);
        held = [.. hand];
        return match.GetOppositePlayer(player.photonID) is not { isActivePlayer: true } ? []
            : earlier.FindAll(card => !hand.Contains(card) && !player.board.cards.Contains(card));
    }
}
