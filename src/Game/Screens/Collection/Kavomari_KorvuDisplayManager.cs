using Korvu.Game.Backend;
using Korvu.Game.Collection;
using Korvu.Game.UI;
using Quorvell.Data;
using Quorvell.GameFramework;

namespace Korvu.Game.Screens.Collection;

/// <summary>Those who fight, and the rooms that are still free.</summary>
public sealed class Kavomari_KorvuDisplayManager : Kavomari_DisplayBase
{
    const int m_maxNumKorvus = 12;

    public override LocID retireButtonLocIdText => LocIDs.Armory_Retire;

    protected override int Places => m_maxNumKorvus;

    /// <summary>The last one has to stay.</summary>
    public override bool ValidateInfoOverlayButton() => KorvuService.instance.NumOwnedActiveKorvus > 1;

    public override void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem)
    {
        if (KeyedPlayerPrefs.Instance.ReadKeyedInt(PNL_KavomariRetirement.RETIREMENT_HIDE_KEY) == 1)
        {
            Remove(korvuItem);
            return;
        }
        var question = Service.Get<UIPanelService>().GetPopup<PNL_KavomariRetirement>(General_UIPanelIds.KavomariRetirement);
        question.SetKey(PNL_KavomariRetirement.RETIREMENT_HIDE_KEY);
        // An empty line keeps room for the toggle.
        question.Show(LocIDs.Armory_RetireKavomari, LocIDs.Armory_RetireKavomariBody, () => Remove(korvuItem), bodyExtraText: " ").Forget();
    }

    protected override void RefreshOwnedKorvuItems() => m_korvuInventoryItems =
    [
        .. ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots
            .Select(static slot => KorvuService.instance.GetFullKorvuItemFromInventory(slot.korvuID))
            .OfType<FullKorvuItem>().Where(static korvu => korvu.playfabData.hasCompletedKorvuCreation),
    ];
}
