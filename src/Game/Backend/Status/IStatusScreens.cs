namespace Korvu.Game.Backend;

/// <summary>Tells the player about maintenance, new versions of the game and lost connections.</summary>
public interface IStatusScreens : IService
{
    bool IsInMatch { get; }

    void ShowLockScreen(GameStatusPopupType reason);

    /// <param name="unlockGame">Called when somebody enters the developer key.</param>
    void SetLockScreenDetails(ServerStatusData status, Action unlockGame);

    void HideLockScreen();

    void CloseWaitForServerPopup();

    void WarnOfMaintenance(ServerStatusData status);

    void ReturnToMenus();

    /// <summary>Leaves a match that has lost its connection, and reports the match to the server.</summary>
    void EndInterruptedMatch();
}
