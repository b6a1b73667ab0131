/*
 * Gathers the server's areas behind one object, next to its clock and version strings. Start-up is
 * split into Initialise, which can be awaited, and InitFinal, which runs synchronously.
 */
namespace Quorvell.Server;

/// <summary>Currently unused.</summary>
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
