/*
 * Shows the Korvu in active slots as animated models, with one Kavomari_Korvu3DRow per floor.
 * GetAnimatedPicture creates a floor's row on first use, keeps it in m_3DKorvuRows and starts
 * loading its looks. OnRowIndexChanged activates only the rows that can be seen, and OnDisable
 * destroys them all. Retiring a Korvu ends in Remove, either directly or after a popup.
 */
using Quorvell.Data;

namespace Korvu.Game.Screens.Collection;

/// <summary>A house with a room for each active Korvu and some free rooms. Active Korvu can play matches.</summary>
public sealed class Kavomari_KorvuDisplayManager : Kavomari_DisplayBase
{
    const int m_maxNumKorvus = 12;

    /// <summary>
    /// The 3D models of the floors stand side by side, so far apart that the camera of each floor sees no other floor.
    /// </summary>
    const int m_korvuStartXPos = 15, m_korvuRowOffset = 25;

    readonly Dictionary<int, Kavomari_Korvu3DRow> m_3DKorvuRows = [];
    /// <summary>
    /// The upper visible floor when the house last stood still. It keeps that value during a
    /// scroll, so it marks where the movement began.
    /// </summary>
    int previousUpperFloor;

    public override LocID retireButtonLocIdText => LocIDs.Armory_Retire;

    protected override int TotalRoomCount => m_maxNumKorvus;

    /// <summary>The last active Korvu cannot retire.</summary>
    public override bool ValidateInfoOverlayButton() => KorvuService.instance.NumOwnedActiveKorvus > 1;

    public override void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem)
    {
        // A stored 1 skips the popup. The popup receives the same key through SetKey below.
        if (KeyedPlayerPrefs.Instance.ReadKeyedInt(PNL_KavomariRetirement.RETIREMENT_HIDE_KEY) == 1)
        {
            Remove(korvuItem);
            return;
        }
        var retirementPopup = Service.Get<UIPanelService>()
            .GetPopup<PNL_KavomariRetirement>(General_UIPanelIds.KavomariRetirement);
        retirementPopup.SetKey(PNL_KavomariRetirement.RETIREMENT_HIDE_KEY);
        // The empty line leaves room for "Don't show this again".
        retirementPopup.Show(LocIDs.Armory_RetireKavomari, LocIDs.Armory_RetireKavomariBody, () => Remove(korvuItem),
            bodyExtraText: " ").Forget();
    }

    protected override void OnDisable()
    {
        // The rows are kept across scenes and have no parent here, so they must be destroyed
        // explicitly.
        foreach (var row in m_3DKorvuRows.Values)
            row.NullIfDestroyed()?.Object.Destroy();
        m_3DKorvuRows.Clear();
    }

    protected override void OnRowIndexChanged(bool isMoving)
    {
        // During a scroll, all floors between start and target must be drawn. Going from upper
        // floor 0 to 2 activates floors 0 to 3; at rest only 2 and 3 remain.
        var (firstFloor, lastFloor) = isMoving
            ? (Math.Min(previousUpperFloor, UpperVisibleFloor), Math.Max(previousUpperFloor, UpperVisibleFloor) + 1)
            : (UpperVisibleFloor, UpperVisibleFloor + 1);
        foreach (var (floor, row) in m_3DKorvuRows)
            row.Object.SetActive(floor >= firstFloor && floor <= lastFloor);
        if (!isMoving)
            previousUpperFloor = UpperVisibleFloor;
    }

    protected override RenderTexture? GetAnimatedPicture(int floor)
    {
        var korvuLooks = m_filteredKorvuInventoryItems.Skip(floor * Kavomari_KorvuUIRow.RoomsPerFloor)
            .Take(Kavomari_KorvuUIRow.RoomsPerFloor).Select(static korvu => korvu.localData).ToList();
        if (!m_3DKorvuRows.TryGetValue(floor, out var row))
        {
            row = Kavomari_Korvu3DRow.Template.Instantiate<Kavomari_Korvu3DRow>();
            // Floor 0 stands at x = 15, floor 1 at 40 and floor 2 at 65.
            row.Object.LocalPosition = new(m_korvuStartXPos + m_korvuRowOffset * floor, 0, 0);
            row.Object.KeepAcrossScenes();
            m_3DKorvuRows.Add(floor, row);
        }
        // Padding with null gives each room an entry, so that rooms without a Korvu hide the model
        // they showed before.
        row.Refresh([.. korvuLooks,
            .. Enumerable.Repeat<Korvu_LocalData?>(null,
                Kavomari_KorvuUIRow.RoomsPerFloor - korvuLooks.Count)]).Forget();
        return row.Picture;
    }

    protected override void RefreshOwnedKorvuItems() => m_korvuInventoryItems =
    [
        .. ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots
            .Select(static slot => KorvuService.instance.GetFullKorvuItemFromInventory(slot.korvuID))
            .OfType<FullKorvuItem>().Where(static korvu => korvu.playfabData.hasCompletedKorvuCreation),
    ];
}
