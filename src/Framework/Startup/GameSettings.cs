using System.Text.RegularExpressions;

namespace Quorvell.GameFramework;

/// <summary>The settings of the program. Those of the player are stored elsewhere.</summary>
public sealed class GameSettings
{
    /// <summary>The templates of services that are components. All other services are found automatically.</summary>
    public IReadOnlyList<ServicePrefab> ServicePrefabs { get; init; } = [];

    /// <summary>Services whose templates are loaded as resources.</summary>
    public IReadOnlyList<AddressableService> ServiceAddressables { get; init; } = [];

    /// <summary>Assemblies that are not searched for services.</summary>
    public IReadOnlyList<ExcludeAssembly> ExcludeAssemblies { get; init; } = [];

    /// <summary>
    /// Whether the duration of each service's initialisation is saved to "chrome-trace.json". Only for developers.
    /// </summary>
    public bool OutputChromeTraceJsonDump { get; init; }

    /// <summary>Whether the lower right corner shows the current state of the game, for developers.</summary>
    public bool DrawDebugFSMData { get; init; }

    public bool FSMVerboseLogging { get; init; }

    public LogLevel FrameworkBootstrapperLogging { get; init; }

    /// <summary>
    /// Whether the loading screen shows the message of one <see cref="ILoadingScreenService"/> at a time, instead of
    /// the messages of all services. Only applies to builds for developers.
    /// </summary>
    public bool ShowFinalLoadingMessagesOnDev { get; init; }

    /// <summary>Like <see cref="ShowFinalLoadingMessagesOnDev"/>, but for all other builds.</summary>
    public bool ShowFinalLoadingMessagesOnProd { get; init; }

    public int TargetFrameRate { get; init; } = 60;

    /// <summary>Currently unused, like <see cref="DownResModifier"/>: the resolution is never reduced.</summary>
    public bool ShouldDownRes { get; init; }

    public int DownResModifier { get; init; } = 1;

    public sealed record AddressableService(string ServicePrefabAddressable, ServiceType ServiceType);

    /// <summary>
    /// An assembly that is not searched for services. <paramref name="Name"/> is its name without the version, or a
    /// regular expression for a part of that name.
    /// </summary>
    public sealed record ExcludeAssembly(string Name, bool UseRegex = false)
    {
        public bool IsMatch(string _assemblyName) => UseRegex
            ? Regex.IsMatch(_assemblyName, Name, RegexOptions.IgnoreCase)
            : string.Equals(_assemblyName, Name, StringComparison.OrdinalIgnoreCase);
    }
}
