namespace Korvu;

/// <summary>Changes a player's Mana, usually only for that player's next turn.</summary>
public class OverLoad : Effect
{
    public override void ResolvePlayerTarget(
        GameState state, List<PlayerInfo> targetPlayer, RuntimeAbility abilityData, RuntimeCard? card)
    {
        if (abilityData.Get(AbilityKeywords.Mana) is not { } mana) return;
        var duration = abilityData.Get(AbilityKeywords.Duration, 1);
        var isPower = card == null;
        foreach (var player in targetPlayer)
        {
            // Counts the turns of both players, including the current one. For a power that targets the opponent, 2
            // would be too late, but there is no such power.
            var turnsUntilTargetsTurn = isPower || state.IsActive(player) ? 2 : 1;
            var delay = abilityData.Get(AbilityKeywords.Delay) ?? turnsUntilTargetsTurn;
            player.mana.AddModifier(new StatModifier(mana, duration, delay, fromAura: false), invokeUpdate: true);
        }
    }
}
