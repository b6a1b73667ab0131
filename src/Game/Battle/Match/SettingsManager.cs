using Korvu.Records.Content;

namespace Korvu.Game.Battle.Match;

/// <summary>Provides settings that players cannot change, such as the frame rate.</summary>
public class SettingsManager : Component
{
    public static SettingsManager Instance { get; private set; } = null!;

    public GameSettings GameSettings { get; set; } = new();

    /// <summary>Loaded at first use, because loading the tables would delay the first frame.</summary>
    [field: AllowNull]
    public GameInteractionSettings GameInteractionSettings { get => field ??= GameTables.Shipped.MatchSettings; set; }

    protected override void OnCreate()
    {
        Instance = this;
        World.Screen.TargetFrameRate = GameSettings.TargetFrameRate;
        Object.KeepAcrossScenes();
    }
}
