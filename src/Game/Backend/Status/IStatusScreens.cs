namespace Korvu.Game.Backend;

/// <summary>The screens that <see cref="ServerStatusManager"/> needs.</summary>
public interface IStatusScreens : IService
{
    bool IsInMatch { get; }

    /// <summary>Covers the game and shows the reason. The player cannot close this.</summary>
    void ShowLockScreen(GameStatusPopupType reason);

    /// <summary>Shows how long the maintenance lasts. Developers can continue with their key.</summary>
    void DescribeMaintenance(ServerStatusData status, Action bypass);

    void HideLockScreen();

    /// <summary>Closes the popup that waits for an answer, because none will arrive.</summary>
    void StopWaiting();

    void WarnOfMaintenance(ServerStatusData status);

    /// <summary>Returns to the menus, even during a match.</summary>
    void ReturnToMenus();

    /// <summary>Ends a match that has continued without the player, and notifies him.</summary>
    void EndLostMatch();
}
