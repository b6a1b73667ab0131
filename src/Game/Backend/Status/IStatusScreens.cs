namespace Korvu.Game.Backend;

/// <summary>Shows the player what <see cref="ServerStatusManager"/> has found, such as a lost connection.</summary>
public interface IStatusScreens : IService
{
    bool IsInMatch { get; }

    /// <summary>Covers the game with a screen that shows the reason. The player cannot close it.</summary>
    void ShowLockScreen(GameStatusPopupType reason);

    /// <summary>Sets the remaining time of the maintenance, which the lock screen shows.</summary>
    /// <param name="unlockGame">Called when somebody enters the developer key.</param>
    void PrepareLockScreen(ServerStatusData status, Action unlockGame);

    void HideLockScreen();

    /// <summary>Closes the popup that waits for the server's answer.</summary>
    void CloseWaitPopup();

    void WarnOfMaintenance(ServerStatusData status);

    /// <summary>Returns to the menus, even during a match.</summary>
    void ReturnToMenus();

    /// <summary>Leaves the match after a lost connection, and shows whether it counts as a defeat.</summary>
    void EndInterruptedMatch();
}
