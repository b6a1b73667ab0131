/*
 * Gives the current player the power that is set on the button, and updates the power's cost in
 * the UI; without a current player, a click does nothing.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.DebugMenu;

/// <summary>Currently unused.</summary>
public sealed class DebugPowerButton : Component
{
    public KorvPower power;
    public TextMesh text = null!;

    public void OnClick_Power()
    {
        if (GameplayService.gameState.currentPlayer is not { } player)
            return;
        player.korvPower = AbilityService.instance.CreateRuntimePower((int)power);
        GameplayService.gameplayUIManager?.SetPlayerPowerAction?.Invoke(player.korvPower.korvuPowerCost);
        // The referee keeps a game state of its own, so its copy of the player needs the power
        // too.
        if (MasterServerManager.Instance?.gameState.GetPlayer(player.photonID) is { } refereePlayer)
            refereePlayer.korvPower = AbilityService.instance.CreateRuntimePower((int)power);
    }

    protected override void OnEnable() => text.Text = power.ToString();
}
