/*
 * Lists the owned Korvu that have completed creation and occupy no active slot. The base class
 * calls RefreshOwnedKorvuItems before it applies the filters. The overlay button hands the chosen
 * Korvu to MoveToActive, and ValidateInfoOverlayButton permits that only while the active Korvu
 * number fewer than the maximum.
 */
namespace Korvu.Game.Screens.Collection;

/// <summary>Shows the player's inactive Korvu.</summary>
public sealed class Kavomari_KorvuCollectionDisplayManager : Kavomari_DisplayBase
{
    public override LocID retireButtonLocIdText => LocIDs.Armory_WithdrawKavomari;

    public override bool ValidateInfoOverlayButton() =>
        KorvuService.instance.NumOwnedActiveKorvus < KorvuService.instance.GetMaximumActiveKorvuCount();

    public override void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem) => MoveToActive(korvuItem);

    protected override void RefreshOwnedKorvuItems()
    {
        var activeIds = ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Select(
            static slot => slot.korvuID).ToHashSet();
        m_korvuInventoryItems =
        [
            .. KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Values
                .Where(korvu => korvu.playfabData.hasCompletedKorvuCreation
                    && !activeIds.Contains(korvu.playfabData.kavomariID)),
        ];
    }
}
