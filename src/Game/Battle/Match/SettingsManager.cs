using Korvu.Records.Content;

namespace Korvu.Game.Battle.Match;

/// <summary>Provides the settings of the program, such as its frame rate, and the settings of matches.</summary>
public class SettingsManager : Component
{
    public static SettingsManager Instance { get; private set; } = null!;

    public GameSettings GameSettings { get; set; } = new();

    /// <summary>Loaded at first use, so that the first frame does not have to wait for the tables.</summary>
    [field: AllowNull]
    public GameInteractionSettings GameInteractionSettings { get => field ??= GameTables.Shipped.MatchSettings; set; }

    protected override void OnCreate()
    {
        Instance = this;
        World.Screen.TargetFrameRate = GameSettings.TargetFrameRate;
        Object.KeepAcrossScenes();
    }
}
