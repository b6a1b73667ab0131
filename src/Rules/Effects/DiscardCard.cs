namespace Korvu;

/// <summary>Throws random cards of a hand away.</summary>
public class DiscardCard : Effect
{
    public override void ResolvePlayerTarget(GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        foreach (var player in targetPlayer)
            for (var left = abilityData.Get(AbilityKeywords.Amount, 1); left > 0; left--)
                Discard(state, player);
    }

    /// <summary>A device that does not see the hand draws the same number, and loses a card that it does not know.</summary>
    static void Discard(GameState state, PlayerInfo player)
    {
        var hand = player.namedZones[GameZonesEnum.Hand];
        var count = Math.Max(hand.numCards, hand.cards.Count);
        if (count == 0) return;

        var index = state.effectSolver!.GetRandomNumber(count, false);
        if (hand.cards.Count == count) player.Discard(state, hand.cards[index]);
        else player.DiscardHidden(state, 1);
    }
}
