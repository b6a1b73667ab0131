/*
 * Builds the screen in Template, connects its parts in OnInit and resets it to the first tab each
 * time it is shown. Two pages share one place on the left, while the details of a Korvu and the
 * filters share one on the right. Refresh is the common path after a change: it filters the
 * current page, updates the create button and then chooses what the right side shows. Actions on a
 * Korvu go through CallServerAndRefresh, which waits for the server before it refreshes.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.MainMenu;
using Quorvell.Events;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// Shows the player's Korvu on two tabs: all active ones, which can play matches, and all inactive ones.
/// </summary>
public sealed class PNL_Kavomari : UIPanel
{
    Kavomari_DisplayBase m_korvuActiveDisplayManager = null!, m_korvuCollectionDisplayManager = null!;
    Kavomari_KorvuInfoOverlay m_korvuInfoOverlay = null!;
    Kavomari_CreateButton m_createNewKavomariButton = null!;
    Kavomari_KorvuFilterManager m_filterManager = null!;
    Button m_filterTabButton = null!;
    Tabs tabs = null!;
    /// <summary>
    /// True while the filters are open. It must change together with the button's selection and the
    /// filter panel's active state, and the details must be hidden while it is true, as both lie in
    /// the same place.
    /// </summary>
    bool filterTabState;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Kavomari>(Hub_UIPanelIds.Kavomari, static panel =>
        {
            Scenery.AddTo(panel.Object, "bamboo");
            var stage = panel.Object.AddArea("Stage");
            stage.Place(anchor: new(0.5f), position: default, size: new(1920, 1080));
            var house = stage.Object.AddPlanks(Palette.Lacquer, isUpright: true);
            house.Area.PlaceTopLeft(24, 130, 1090, 840);
            var pages = house.Object.AddArea("Pages");
            pages.Fill(left: 20, bottom: 16, right: 12, top: 140);
            panel.m_korvuActiveDisplayManager = AddPage<Kavomari_KorvuDisplayManager>();
            panel.m_korvuCollectionDisplayManager = AddPage<Kavomari_KorvuCollectionDisplayManager>();
            panel.tabs = house.Object.AddTabs(Palette.Green, (Icon: null, LocIDs.Kavomari_Tab_Active),
                (Icon: null, LocIDs.Kavomari_Tab_Collection));
            panel.tabs.Area.PlaceTopLeft(30, 46, 504, 80);
            panel.m_filterTabButton = house.Object.AddIconButton("funnel", Tone.Blue, panel.UI_ToggleFiltersActive);
            // Without this a quick double click would open the filters and close them again.
            panel.m_filterTabButton.DoubleClickCountsOnce = true;
            panel.m_filterTabButton.Area.PlaceTopLeft(546, 46, 80, 90);
            panel.m_createNewKavomariButton = Kavomari_CreateButton.AddTo(house.Object);
            panel.m_createNewKavomariButton.Area.PlaceTopLeft(638, 48, 424, 84);
            var roof = house.Object.AddTiledRoof(Palette.Green);
            roof.IsRaycastTarget = false;
            roof.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: -18, bottom: -26, right: -18, top: -104);
            roof.Object.AddLabel(LocIDs.Armory_Kavomari, TextStyle.Title with { Size = 68 })
                .Area.Fill(left: 100, bottom: 18, right: 100, top: 0);
            var detailsArea = stage.Object.AddArea("Details");
            detailsArea.PlaceTopLeft(1170, 130, 710, 826);
            panel.m_korvuInfoOverlay = detailsArea.Object.Add<Kavomari_KorvuInfoOverlay>(
                static overlay => overlay.AddParts());
            var filterArea = stage.Object.AddArea("Filters");
            filterArea.PlaceTopLeft(1170, 160, 710, 796);
            var filterCheckMark = panel.m_filterTabButton.Object.AddDisc(Tone.Green);
            filterCheckMark.Area.Place(anchor: Vector2.One, position: new(14, 14), size: new(46, 46));
            filterCheckMark.Object.AddIcon("check-mark").Area.Fill(left: 9, bottom: 9, right: 9, top: 9);
            panel.m_filterManager = filterArea.Object.Add<Kavomari_KorvuFilterManager>(filters =>
            {
                filters.tickIcon = filterCheckMark.Object;
                filters.AddParts();
            });
            filterArea.Object.Add<FocusScope>();
            // This area shows nothing. It only gives the Escape key a button to press, and as a
            // child of the filter area it goes inactive together with the filters.
            filterArea.Object.AddArea("Way Back").Object.Add<Button>().WithShortcut(Key.Escape)
                .OnClick += () => panel.UI_SetFilterTabActiveState(false);

            // Both pages go into the same area, so UI_SelectTab has to hide one whenever it shows
            // the other.
            T AddPage<T>() where T : Kavomari_DisplayBase, new() =>
                pages.Object.AddArea(typeof(T).Name).Object.Add<T>(static page => page.AddParts());
        });

    public int currentTab { get; private set; }

    /// <summary>
    /// Tab 0 is the page of active Korvu, and any other number means the collection.
    /// hiddenTabManager mirrors this choice, so the two properties give different pages.
    /// </summary>
    public Kavomari_DisplayBase currentTabManager =>
        currentTab == 0 ? m_korvuActiveDisplayManager : m_korvuCollectionDisplayManager;

    public Kavomari_DisplayBase hiddenTabManager =>
        currentTab == 0 ? m_korvuCollectionDisplayManager : m_korvuActiveDisplayManager;

    public void UI_SelectTab(int _tab)
    {
        // Must come first, because both page properties below are worked out from currentTab.
        currentTab = _tab;
        hiddenTabManager.Object.SetActive(false);
        currentTabManager.Object.SetActive(true);
        Refresh();
    }

    public void UI_ToggleFiltersActive()
    {
        // Logs the state before the toggle, so opening the filters is logged with False.
        AnalyticsService.LogButtonPressed($"ToggleKorvuFilters_{filterTabState}");
        UI_SetFilterTabActiveState(!filterTabState);
    }

    public void UI_SetFilterTabActiveState(bool state)
    {
        filterTabState = m_filterTabButton.IsSelected = state;
        m_filterManager.Object.SetActive(state);
        // Opening the filters hides the details; closing them brings up the first Korvu of the
        // current page.
        UpdateInfoOverlay();
    }

    protected override void OnInit()
    {
        m_filterManager.OnKorvuFiltersFiltersChanged += _ => Refresh();
        tabs.OnSelectionChanged += UI_SelectTab;
        // Both pages get the same handlers, so an action on a Korvu is treated alike on either
        // tab.
        foreach (var page in (ReadOnlySpan<Kavomari_DisplayBase>)
            [m_korvuActiveDisplayManager, m_korvuCollectionDisplayManager])
        {
            page.OnKorvuSelectedAction += ShowKorvuInfoOverlay;
            page.OnKorvuRemovedAction += korvu => CallServerAndRefresh(() => RemoveKorvu(korvu)).Forget();
            page.OnKorvuMovedToActiveAction += korvu => CallServerAndRefresh(
                () => KorvuService.instance.MoveKorvuToActive(korvu)).Forget();
        }
        m_korvuInfoOverlay.OnKorvuNameChangedAction += OnKorvuNameChanged;
    }

    protected override void OnShowCalled()
    {
        EventManager.Fire(this, new Au_OpenPNLKavomari());
        World.Audio.Stop(Creatures.UI_MainMenu_KorvuPatController.PatSound);
        tabs.SelectedIndex = 0;
        // Called directly so that the first page is shown and filled even if the tab index was 0
        // already and its change event stays silent.
        UI_SelectTab(0);
        m_filterManager.ClearAllFilters();
        UI_SetFilterTabActiveState(false);
    }

    protected override void OnHidden() => m_korvuInfoOverlay.Hide();

    static async Task<bool> RemoveKorvu(SimpleKorvuItem korvu)
    {
        // A refused removal ends here, and the player data is not fetched. After a successful one
        // the fetch brings the local data up to date, but its result does not alter the answer,
        // since the Korvu is already removed.
        if (!await KorvuService.instance.RemoveKorvu(korvu))
            return false;
        await ServerService.CatchConnectionLoss(ServerService.User.FetchPlayerData());
        return true;
    }

    async Task CallServerAndRefresh(Func<Task<bool>> call, int? korvuIdToSelect = null)
    {
        await ServerCall.Try(call);
        // The player may have left the screen while the server was answering, and then there is
        // nothing left to refresh.
        if (!this.IsAlive() || !Object.IsActive)
            return;
        // Runs whether or not the call succeeded, as the result of Try is not read. Refresh
        // selects the first Korvu of the page, so a caller that wants another one kept in view
        // passes its id, which is looked up anew because the inventory may have changed.
        Refresh();
        if (korvuIdToSelect is { } id && KorvuService.instance.GetSimpleKorvuItemFromInventory(id) is { } korvu)
            ShowKorvuInfoOverlay(korvu);
    }

    void OnKorvuNameChanged(string name, int korvuID)
    {
        if (KorvuService.instance.GetSimpleKorvuItemFromInventory(korvuID) is not { } korvu)
            return;
        // The name changes locally before the server is told. The id goes along so that the
        // renamed Korvu stays selected instead of the first one.
        korvu.name = name;
        CallServerAndRefresh(() => KorvuService.instance.UpdateKorvuName(korvu), korvuIdToSelect: korvuID).Forget();
    }

    void Refresh()
    {
        // The filters come before the overlay, because UpdateInfoOverlay asks the page for its
        // first Korvu, which depends on them.
        currentTabManager.UpdateFilters(m_filterManager.GetCurrentFilters());
        m_createNewKavomariButton.Refresh();
        UpdateInfoOverlay();
    }

    void UpdateInfoOverlay()
    {
        // The details also stay hidden when the page has no Korvu to show, for example when no
        // Korvu passes the filters.
        if (!filterTabState && currentTabManager.FirstKorvu is { } firstKorvu)
            ShowKorvuInfoOverlay(firstKorvu);
        else
            m_korvuInfoOverlay.Hide();
    }

    void ShowKorvuInfoOverlay(SimpleKorvuItem korvu)
    {
        // Closes the filters by hand. UI_SetFilterTabActiveState would call UpdateInfoOverlay,
        // which calls this method again with the first Korvu, and the two would never end.
        filterTabState = m_filterTabButton.IsSelected = false;
        m_filterManager.Object.SetActive(false);
        // The button's text and validity are read now, but the page that handles the press is
        // looked up when the button is pressed.
        m_korvuInfoOverlay.Show(korvu, () => currentTabManager.OnInfoOverlayButtonPressed(korvu),
            currentTabManager.retireButtonLocIdText, currentTabManager.ValidateInfoOverlayButton());
    }
}
