namespace Korvu.Game.Backend;

/// <summary>
/// What the watch over the server shows, and where it leads the player. A service of the screens answers.
/// </summary>
public interface IStatusScreens : IService
{
    bool IsInMatch { get; }

    /// <summary>Covers the game with the reason why nobody can play now. The player cannot close it.</summary>
    void Cover(GameStatusPopupType reason);

    /// <summary>Tells on the cover how long maintenance lasts, and offers developers a way past it.</summary>
    void DescribeMaintenance(ServerStatusData status, Action bypass);

    void Uncover();

    /// <summary>Ends the wait for answers that will not come any more.</summary>
    void StopWaiting();

    void WarnOfMaintenance(ServerStatusData status);

    /// <summary>Leads back to the menus, out of a match too.</summary>
    void ReturnToMenus();

    /// <summary>Ends a match that has gone on without the player, and tells him.</summary>
    void EndLostMatch();
}
