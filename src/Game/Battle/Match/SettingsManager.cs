using Korvu.Records.Content;

namespace Korvu.Game.Battle.Match;

/// <summary>Hands out the settings of the game and of its matches. One lives from the start of the game to its end.</summary>
public class SettingsManager : Component
{
    public static SettingsManager Instance { get; private set; } = null!;

    public GameSettings GameSettings { get; set; } = new();

    /// <summary>Read from the tables at first use, so that the first frame does not wait for them.</summary>
    [field: AllowNull]
    public GameInteractionSettings GameInteractionSettings { get => field ??= GameTables.Shipped.MatchSettings; set; }

    protected override void OnCreate()
    {
        Instance = this;
        World.Screen.TargetFrameRate = GameSettings.TargetFrameRate;
        Object.KeepAcrossScenes();
    }
}
