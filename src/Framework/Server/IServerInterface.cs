namespace Quorvell.Server;

/// <summary>
/// The game's connection to its server. Currently unused: the game calls <c>PlayFabServerAdapter</c> directly.
/// </summary>
public interface IServerInterface
{
    IAuthenticationInterface Authentication { get; }

    IInventoryInterface Inventory { get; }

    ITitleDataInterface TitleData { get; }

    ISocialInterface Social { get; }

    IServerScriptInterface ServerScript { get; }

    DateTime ServerTimeUTCNow { get; }

    string ServerSettingsVersion { get; }

    string CatalogVersion { get; }

    Task Initialise();

    void InitFinal();
}
