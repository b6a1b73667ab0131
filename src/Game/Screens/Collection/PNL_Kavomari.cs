using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.MainMenu;
using Quorvell.Events;

namespace Korvu.Game.Screens.Collection;

/// <summary>
/// Two pages with the player's active and inactive creatures. Beside them are the details of the selected creature, or
/// the filters.
/// </summary>
public sealed class PNL_Kavomari : UIPanel
{
    Kavomari_DisplayBase m_korvuActiveDisplayManager = null!, m_korvuCollectionDisplayManager = null!;
    Kavomari_KorvuInfoOverlay m_korvuInfoOverlay = null!;
    Kavomari_CreateButton m_createNewKavomariButton = null!;
    Kavomari_KorvuFilterManager m_filterManager = null!;
    Button m_filterTabButton = null!;
    Tabs tabs = null!;
    bool filterTabState;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Kavomari>(Hub_UIPanelIds.Kavomari, static panel =>
        {
            Scenery.AddTo(panel.Object, "bamboo");
            var stage = panel.Object.AddArea("Stage");
            stage.Place(new(0.5f), default, new(1920, 1080), new(0.5f));
            var house = stage.Object.AddPlanks(Palette.Lacquer, isUpright: true);
            house.Area.PlaceTopLeft(24, 130, 1090, 840);
            var pages = house.Object.AddArea("Pages");
            pages.Fill(20, 16, 12, 140);
            panel.m_korvuActiveDisplayManager = AddPage<Kavomari_KorvuDisplayManager>();
            panel.m_korvuCollectionDisplayManager = AddPage<Kavomari_KorvuCollectionDisplayManager>();
            panel.tabs = house.Object.AddTabs(Palette.Green, (null, LocIDs.Kavomari_Tab_Active),
                (null, LocIDs.Kavomari_Tab_Collection));
            panel.tabs.Area.PlaceTopLeft(30, 46, 504, 80);
            panel.m_filterTabButton = house.Object.AddIconButton("funnel", Tone.Blue, panel.UI_ToggleFiltersActive);
            panel.m_filterTabButton.IsToggle = true;
            panel.m_filterTabButton.Area.PlaceTopLeft(546, 46, 80, 90);
            panel.m_createNewKavomariButton = Kavomari_CreateButton.AddTo(house.Object);
            panel.m_createNewKavomariButton.Area.PlaceTopLeft(638, 48, 424, 84);
            var roof = house.Object.AddTiledRoof(Palette.Green);
            roof.IsRaycastTarget = false;
            roof.Area.FillPart(new(0, 1), Vector2.One, -18, -26, -18, -104);
            roof.Object.AddLabel(LocIDs.Armory_Kavomari, TextStyle.Title with { Size = 68 }).Area.Fill(100, 18, 100, 0);
            var detailsArea = stage.Object.AddArea("Details");
            detailsArea.PlaceTopLeft(1170, 130, 710, 826);
            panel.m_korvuInfoOverlay = detailsArea.Object.Add<Kavomari_KorvuInfoOverlay>(
                static overlay => overlay.AddParts());
            var filterArea = stage.Object.AddArea("Filters");
            filterArea.PlaceTopLeft(1170, 160, 710, 796);
            var filterCheckMark = panel.m_filterTabButton.Object.AddDisc(Tone.Green);
            filterCheckMark.Area.Place(Vector2.One, new(14, 14), new(46, 46));
            filterCheckMark.Object.AddIcon("check-mark").Area.Fill(9, 9, 9, 9);
            panel.m_filterManager = filterArea.Object.Add<Kavomari_KorvuFilterManager>(filters =>
            {
                filters.tickIcon = filterCheckMark.Object;
                filters.AddParts();
            });
            filterArea.Object.Add<FocusScope>();
            filterArea.Object.AddArea("Way Back")
                .Object.Add<Button>().WithShortcut(Key.Escape).OnClick += () => panel.UI_SetFilterTabActiveState(false);

            T AddPage<T>() where T : Kavomari_DisplayBase, new() =>
                pages.Object.AddArea(typeof(T).Name).Object.Add<T>(static page => page.AddParts());
        });

    public int currentTab { get; private set; }

    public Kavomari_DisplayBase currentTabManager =>
        currentTab == 0 ? m_korvuActiveDisplayManager : m_korvuCollectionDisplayManager;

    public Kavomari_DisplayBase hiddenTabManager =>
        currentTab == 0 ? m_korvuCollectionDisplayManager : m_korvuActiveDisplayManager;

    public void UI_SelectTab(int _tab)
    {
        currentTab = _tab;
        hiddenTabManager.Object.SetActive(false);
        currentTabManager.Object.SetActive(true);
        Refresh();
    }

    public void UI_ToggleFiltersActive()
    {
        AnalyticsService.LogButtonPressed($"ToggleKorvuFilters_{filterTabState}");
        UI_SetFilterTabActiveState(!filterTabState);
    }

    /// <summary>Shows either the filters or the first creature of the page.</summary>
    public void UI_SetFilterTabActiveState(bool state)
    {
        filterTabState = m_filterTabButton.IsSelected = state;
        m_filterManager.Object.SetActive(state);
        ShowFirstCreature();
    }

    protected override void OnInit()
    {
        m_filterManager.OnKorvuFiltersFiltersChanged += _ => Refresh();
        tabs.OnSelected += UI_SelectTab;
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
        World.Audio.Stop("Kavomari_PetLoopStart");
        tabs.SelectedIndex = 0;
        UI_SelectTab(0);
        m_filterManager.ClearAllFilters();
        UI_SetFilterTabActiveState(false);
    }

    protected override void OnHidden() => m_korvuInfoOverlay.Hide();

    static async Task<bool> RemoveKorvu(SimpleKorvuItem korvu)
    {
        if (!await KorvuService.instance.RemoveKorvu(korvu))
            return false;
        await ServerService.AwaitRefresh(ServerService.User.FetchPlayerData());
        return true;
    }

    /// <summary>Calls the server and then shows the current state, whether the call succeeded or not.</summary>
    /// <param name="selectedId">The id of the creature that stays selected.</param>
    async Task CallServerAndRefresh(Func<Task<bool>> call, int? selectedId = null)
    {
        await ServerCall.Run(call);
        if (!this.IsAlive() || !Object.IsActive)
            return;
        Refresh();
        if (selectedId is { } id && KorvuService.instance.GetSimpleKorvuItemFromInventory(id) is { } korvu)
            ShowKorvuInfoOverlay(korvu);
    }

    void OnKorvuNameChanged(string name, int korvuID)
    {
        if (KorvuService.instance.GetSimpleKorvuItemFromInventory(korvuID) is not { } korvu)
            return;
        korvu.name = name;
        CallServerAndRefresh(() => KorvuService.instance.UpdateKorvuName(korvu), selectedId: korvuID).Forget();
    }

    void Refresh()
    {
        currentTabManager.UpdateFilters(m_filterManager.GetCurrentFilters());
        m_createNewKavomariButton.Refresh();
        ShowFirstCreature();
    }

    void ShowFirstCreature()
    {
        if (!filterTabState && currentTabManager.FirstCreature is { } firstCreature)
            ShowKorvuInfoOverlay(firstCreature);
        else
            m_korvuInfoOverlay.Hide();
    }

    void ShowKorvuInfoOverlay(SimpleKorvuItem korvu)
    {
        filterTabState = m_filterTabButton.IsSelected = false;
        m_filterManager.Object.SetActive(false);
        m_korvuInfoOverlay.Show(korvu, () => currentTabManager.OnInfoOverlayButtonPressed(korvu),
            currentTabManager.retireButtonLocIdText, currentTabManager.ValidateInfoOverlayButton());
    }
}
