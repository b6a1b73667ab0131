using Quorvell.Data;

namespace Korvu.Game.Screens.Collection;

/// <summary>The house with the player's active creatures and with free rooms for more.</summary>
public sealed class Kavomari_KorvuDisplayManager : Kavomari_DisplayBase
{
    const int m_maxNumKorvus = 12;

    /// <summary>The models of two floors stand so far apart that a camera sees only its own floor.</summary>
    const int m_korvuStartXPos = 15, m_korvuRowOffset = 25;

    readonly Dictionary<int, Kavomari_Korvu3DRow> m_3DKorvuRows = [];
    int previousTopFloor;

    public override LocID retireButtonLocIdText => LocIDs.Armory_Retire;

    protected override int TotalRooms => m_maxNumKorvus;

    /// <summary>Whether the selected creature can retire. The last active one has to stay.</summary>
    public override bool ValidateInfoOverlayButton() => KorvuService.instance.NumOwnedActiveKorvus > 1;

    public override void OnInfoOverlayButtonPressed(SimpleKorvuItem korvuItem)
    {
        if (KeyedPlayerPrefs.Instance.ReadKeyedInt(PNL_KavomariRetirement.RETIREMENT_HIDE_KEY) == 1)
        {
            Remove(korvuItem);
            return;
        }
        var question = Service.Get<UIPanelService>()
            .GetPopup<PNL_KavomariRetirement>(General_UIPanelIds.KavomariRetirement);
        question.SetKey(PNL_KavomariRetirement.RETIREMENT_HIDE_KEY);
        // The empty line leaves room for "Don't show this again".
        question.Show(LocIDs.Armory_RetireKavomari, LocIDs.Armory_RetireKavomariBody, () => Remove(korvuItem),
            bodyExtraText: " ").Forget();
    }

    protected override void OnDisable()
    {
        foreach (var row in m_3DKorvuRows.Values)
            row.NullIfDestroyed()?.Object.Destroy();
        m_3DKorvuRows.Clear();
    }

    /// <summary>Renders only the floors that are visible or that the house scrolls past.</summary>
    protected override void OnRowIndexChanged(bool isMoving)
    {
        var (from, to) = isMoving
            ? (Math.Min(previousTopFloor, TopFloorInView), Math.Max(previousTopFloor, TopFloorInView))
            : (TopFloorInView, TopFloorInView);
        foreach (var (floor, row) in m_3DKorvuRows)
            row.Object.SetActive(floor >= from && floor <= to + 1);
        if (!isMoving)
            previousTopFloor = TopFloorInView;
    }

    protected override RenderTexture? GetPicture(int floor)
    {
        var creatures = m_filteredKorvuInventoryItems.Skip(floor * Kavomari_KorvuUIRow.RoomsPerFloor)
            .Take(Kavomari_KorvuUIRow.RoomsPerFloor).Select(static korvu => korvu.localData).ToList();
        if (!m_3DKorvuRows.TryGetValue(floor, out var row))
        {
            row = Kavomari_Korvu3DRow.Template.Instantiate<Kavomari_Korvu3DRow>();
            row.Object.LocalPosition = new(m_korvuStartXPos + m_korvuRowOffset * floor, 0, 0);
            row.Object.KeepAcrossScenes();
            m_3DKorvuRows.Add(floor, row);
        }
        row.Refresh([.. creatures,
            .. Enumerable.Repeat<Korvu_LocalData?>(null,
                Kavomari_KorvuUIRow.RoomsPerFloor - creatures.Count)]).Forget();
        return row.Picture;
    }

    protected override void RefreshOwnedKorvuItems() => m_korvuInventoryItems =
    [
        .. ServerService.User.UserPlayerData.userKorvuSlotsData.allActiveSlots
            .Select(static slot => KorvuService.instance.GetFullKorvuItemFromInventory(slot.korvuID))
            .OfType<FullKorvuItem>().Where(static korvu => korvu.playfabData.hasCompletedKorvuCreation),
    ];
}
