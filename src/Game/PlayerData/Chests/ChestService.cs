namespace Korvu.Game.PlayerData;

/// <summary>The chests of the player's creatures, and what chests may hold.</summary>
public sealed class ChestService : IServiceStandard
{
    public static ChestService instance = null!;

    public ChestPlayfabLookupData allChestData => ServerService.User.UserContentTitleData.playfabChestData;

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public AllTrackedChestData GetTrackChests() => ServerService.User.UserPlayerData.UserTrackedChests;

    public TrackedChests? GetTrackedChests(int korvuID) => ServerService.User.UserPlayerData.GetTrackedChests(korvuID);

    public void RemoveKorvuChests(int korvuID) => ServerService.User.UserPlayerData.RemoveKorvuChests(korvuID);

    /// <summary>One that is ready counts until it is claimed.</summary>
    public bool AreAnyChestsUnlocking() => GetTrackChests().GetCurrentlyUnlockingChest() is not null;
}
