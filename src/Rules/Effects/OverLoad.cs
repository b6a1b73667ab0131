namespace Korvu;

/// <summary>Changes the Mana that a player has in his next turn.</summary>
public class OverLoad : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (abilityData.Get(AbilityKeywords.Mana) is not { } mana) return;
        var duration = abilityData.Get(AbilityKeywords.Duration, 1);
        foreach (var player in targetPlayer)
        {
            // The default delay is the number of turns that end before the player's next turn begins. For a power,
            // which has no card, it is 2.
            var delay = abilityData.Get(AbilityKeywords.Delay) ?? (card == null || state.IsActive(player) ? 2 : 1);
            player.mana.AddModifier(new StatModifier(mana, duration, delay, fromAura: false), invokeUpdate: true);
        }
    }
}
