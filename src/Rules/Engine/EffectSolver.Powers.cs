namespace Varnkit;

public partial class EffectSolver
{
    /// <summary>
    /// Uses the power of the player's Korvu. The caller must pay for it first. All targets are found before the
    /// first effect applies.
    /// </summary>
    public void ActivateAbility(PlayerInfo player, RuntimePower power, TargetData? targetInfo)
    {
        using var operation = BeginOperation();
        player.hasUsedPower = true;
        var targets = power.abilities.ConvertAll(ability => FindTargets(player, null, ability, targetInfo));
        for (var i = 0; i < targets.Count; i++) Resolve(power.abilities[i], targets[i], null);

        // Not a foreach loop, because these abilities may add cards to the board, which then react as well.
        var board = player.board.cards;
        for (var i = 0; i < board.Count; i++)
            TriggerEffect<OnKorvuPowerActivated>(TriggerTypes.OnPowercast, player, board[i], _ => true, null);
        if (player.weapon is { } weapon)
            TriggerEffect<OnKorvuPowerActivated>(TriggerTypes.OnPowercast, player, weapon, _ => true, null);
    }
}
