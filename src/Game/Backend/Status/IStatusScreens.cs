namespace Korvu.Game.Backend;

/// <summary>Shows the player what <see cref="ServerStatusManager"/> has found, such as a lost connection.</summary>
public interface IStatusScreens : IService
{
    bool IsInMatch { get; }

    /// <summary>Covers the game with a screen that shows the reason. The player cannot close it.</summary>
    void ShowLockScreen(GameStatusPopupType reason);

    /// <summary>Sets how long the maintenance lasts, and how a developer can unlock the game.</summary>
    /// <param name="unlockGame">Called when a developer has entered the key.</param>
    void PrepareLockScreen(ServerStatusData status, Action unlockGame);

    void HideLockScreen();

    /// <summary>Closes the popup that waits for the server's answer.</summary>
    void StopWaiting();

    void WarnOfMaintenance(ServerStatusData status);

    /// <summary>Returns to the menus, even during a match.</summary>
    void ReturnToMenus();

    /// <summary>Ends a match that the player could not continue without a connection, and notifies him.</summary>
    void EndInterruptedMatch();
}
