using System.Text.RegularExpressions;

namespace Quorvell.GameFramework;

/// <summary>What the game tells the framework before it starts.</summary>
public sealed class GameSettings
{
    /// <summary>The services that are components; plain ones are found without an entry.</summary>
    public IReadOnlyList<ServicePrefab> ServicePrefabs { get; init; } = [];

    /// <summary>Component services whose template is a resource of the game.</summary>
    public IReadOnlyList<AddressableService> ServiceAddressables { get; init; } = [];

    /// <summary>Modules whose classes do not count as the game's.</summary>
    public IReadOnlyList<ExcludeAssembly> ExcludeAssemblies { get; init; } = [];

    /// <summary>Writes how long each service took to "chrome-trace.json"; development builds only.</summary>
    public bool OutputChromeTraceJsonDump { get; init; }

    /// <summary>Shows the path of the current states in the lower right corner.</summary>
    public bool DrawDebugFSMData { get; init; }

    public bool FSMVerboseLogging { get; init; }

    public LogLevel FrameworkBootstrapperLogging { get; init; }

    public bool ShowFinalLoadingMessagesOnDev { get; init; }

    public bool ShowFinalLoadingMessagesOnProd { get; init; }

    public int TargetFrameRate { get; init; } = 60;

    /// <summary>
    /// Whether small devices are to draw fewer pixels, and by which factor; for the platform to heed.
    /// </summary>
    public bool ShouldDownRes { get; init; }

    public int DownResModifier { get; init; } = 1;

    public sealed record AddressableService(string ServicePrefabAddressable, ServiceType ServiceType);

    /// <summary>
    /// One module by its whole name, or several by a pattern that is found anywhere in it; case does not matter.
    /// </summary>
    public sealed record ExcludeAssembly(string Name, bool UseRegex = false)
    {
        public bool IsMatch(string _assemblyName) => UseRegex
            ? Regex.IsMatch(_assemblyName, Name, RegexOptions.IgnoreCase)
            : string.Equals(_assemblyName, Name, StringComparison.OrdinalIgnoreCase);
    }
}
