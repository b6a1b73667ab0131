using System.Runtime.ExceptionServices;
using Korvu.Game.Audio;

namespace Korvu.Game.Battle.Match;

/// <summary>Gives the rules of a match access to the game's tables, log and sounds.</summary>
class MatchEnvironment : IMatchEnvironment
{
    public MatchTables tables { get; } = new(GameplayService.playerStats_GSImported.definitionStats,
        GameplayService.cardStats_GSImported.definitionStats,
        GameplayService.gameZone_GSImported.gameZoneTypes, GameplayService.cardTypes_GSImported.allCardTypes);

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) =>
        CardService.instance.catalogCards.GetFullCatalogCard(cardID);

    public void ReportFailure(Exception failure) =>
        World.Current.MainThread.Post(static captured => ((ExceptionDispatchInfo)captured!).Throw(),
            ExceptionDispatchInfo.Capture(failure));

    public void LogInfo(string message) => Log.Info(message);

    public void LogWarning(string message) => Log.Warning(message);

    public void LogError(string message) => Log.Error(message);

    public object? LoadInGameAudioData(string key) => StaticAudioLoadingManager.LoadInGameAudioData(key);

    public void RemoveInGameAudioUse(object data) =>
        StaticAudioLoadingManager.RemoveInGameAudioUse((InGameAudioLoadingData)data);

    public bool tutorialDealsCards =>
        !GameplayService.PlayerData.HasCompletedFTUE || GameplayService.Screen.ftueBlockDrawingCards;
}
