/*
 * Gives game code one place to reach the signed-in user's chest data. Its chest members read
 * through ServerService.User at the moment of the call, so no chest is cached here and a change of
 * user takes effect at once. InitEssentials must run before instance is used.
 */
namespace Korvu.Game.PlayerData;

public sealed class ChestService : IServiceStandard
{
    public static ChestService instance = null!;

    public ChestPlayfabLookupData allChestData => ServerService.User.UserContentTitleData.playfabChestData;

    public void InitEssentials() => instance = this;

    public void InitFinal() { }

    public AllTrackedChestData GetTrackChests() => ServerService.User.UserPlayerData.UserTrackedChests;

    public TrackedChests? GetTrackedChests(int korvuID) => ServerService.User.UserPlayerData.GetTrackedChests(korvuID);

    public void RemoveKorvuChests(int korvuID) => ServerService.User.UserPlayerData.RemoveKorvuChests(korvuID);

    /// <summary>Also true if a chest is ready to be opened.</summary>
    public bool AreAnyChestsUnlocking() => GetTrackChests().GetCurrentlyUnlockingChest() is not null;
}
