namespace Korvu.Game.Screens.Collection;

/// <summary>The house with the player's inactive creatures, which have no decks.</summary>
public sealed class Kavomari_KorvuCollectionDisplayManager : Kavomari_DisplayBase
{
    public override LocID retireButtonLocIdText => LocIDs.Armory_WithdrawKavomari;

    public override bool ValidateInfoOverlayButton() =>
        KorvuService.instance.NumOwnedActiveKorvus < KorvuService.instance.GetMaximumActiveKorvuCount();

    public override void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem) => MoveToActive(korvuItem);

    protected override void RefreshOwnedKorvuItems()
    {
        var active = ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots.Select(
            static slot => slot.korvuID).ToHashSet();
        m_korvuInventoryItems =
        [
            .. KorvuService.instance.korvuInventoryItems.allKorvuIDDictionary.Values
                .Where(korvu => korvu.playfabData.hasCompletedKorvuCreation
                    && !active.Contains(korvu.playfabData.kavomariID)),
        ];
    }
}
