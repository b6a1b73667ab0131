namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>Uses the power of a player's Korvu. The caller must pay for the power first.</summary>
    public void ActivateAbility(PlayerInfo player, RuntimePower power, TargetData? targetInfo)
    {
        using var operation = BeginOperation();
        player.hasUsedPowerThisTurn = true;
        // An effect can change the possible targets, so all targets are found before the first effect.
        var targets = power.abilities.ConvertAll(ability => FindTargets(player, card: null, ability, targetInfo));
        for (var i = 0; i < targets.Count; i++) Resolve(power.abilities[i], targets[i], card: null);

        // Not a foreach loop, because the abilities may add cards to the board.
        var board = player.board.cards;
        for (var i = 0; i < board.Count; i++)
            TriggerEffect<OnKorvuPowerActivated>(
                TriggerTypes.OnPowercast, player, board[i], _ => true, targetInfo: null);
        if (player.weapon is { } weapon)
            TriggerEffect<OnKorvuPowerActivated>(
                TriggerTypes.OnPowercast, player, weapon, _ => true, targetInfo: null);
    }
}
