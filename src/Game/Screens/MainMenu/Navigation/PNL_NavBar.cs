/*
 * Runs the bar that switches between the hub's screens, and the counters above it. A tap goes
 * through OnNavButtonTapped to the state machine, whose OnMenuChanged event leads to
 * SetButtonStates, which updates the highlight. While the bar is shown, it listens for currency
 * changes and counts from the old amount to the new one. It locks itself after being shown or
 * hidden, so callers must unlock it before they change its visibility.
 */
using Korvu.Analytics;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial;
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The navigation bar at the bottom and the player's currencies at the top.</summary>
public sealed class PNL_NavBar : UIPanel
{
    /// <summary>
    /// Indexed by the number of a State, as is navBarButtons, so the enum's values must run from 0
    /// without gaps.
    /// </summary>
    readonly int[] alerts = new int[Enum.GetValues<State>().Length];
    readonly UI_NavBar_Button[] navBarButtons = new UI_NavBar_Button[Enum.GetValues<State>().Length];
    NavigationBar navigationBar = null!;
    TopBar topBar = null!;
    TweenAnimator zozoveTweenAnimation = null!;
    SceneObject overlayBlocker = null!;
    /// <summary>
    /// Keeps OnShown from replacing a highlight that the state machine has already set.
    /// </summary>
    bool currentStateSet;
    /// <summary>
    /// The amount at which the next count starts. Only SetZozove changes it, so it stays at the old
    /// value while a count runs.
    /// </summary>
    int currentlyShownZozoveAmount;

    /// <summary>Each value is a button, named after the state in <see cref="FSM_Hub"/> that it opens.</summary>
    public enum State { Shop = 0, DeckSelection = 1, MainMenu = 2, Armory = 3, Kavomari = 4 }

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_NavBar>(General_UIPanelIds.NavBar, static panel =>
        {
            panel.topBar = panel.Object.AddTopBar();
            var zozoveBackground = panel.topBar.Zozove.Object.Parent!;
            panel.zozoveTweenAnimation = zozoveBackground.Add<TweenAnimator>(
                static pulse => (pulse.Tween, pulse.AutoPlay) = (new(CommonTweens.Pulse), false));
            // The entries must follow the order of the State values, because the loop below picks
            // each widget by its state's number.
            panel.navigationBar = panel.Object.AddNavigationBar(("shop", LocIDs.Shop_Title),
                ("card-random", LocIDs.DeckBuilding_Title), ("high-kick", LocIDs.Battle_Title),
                ("anvil", LocIDs.Armory_Title), ("sitting-dog", LocIDs.Armory_Kavomari));
            foreach (var state in Enum.GetValues<State>())
            {
                var buttonWidget = panel.navigationBar[(int)state];
                buttonWidget.Object.Add<TweenAnimator>(
                    static pulse => (pulse.Tween, pulse.AutoPlay) = (new(CommonTweens.Pulse), false));
                panel.navBarButtons[(int)state] = buttonWidget.Object.Add<UI_NavBar_Button>(button =>
                {
                    (button.GoToState, button.button) = (state, buttonWidget);
                    button.canvasGroup = buttonWidget.Object.Add<CanvasGroup>();
                    button.alertsText = buttonWidget.Object.AddTextInBadge("");
                    button.alertsText.ParentArea.Place(new(0.5f, 1), new(52, -16), new(50), new(0.5f));
                    buttonWidget.OnClick += button.OnTap;
                });
            }
            panel.navigationBar[(int)State.MainMenu].WithShortcut(Key.Escape);
            var blocker = panel.Object.AddArea("Blocker");
            const float heightAboveScreenBottom = 104;
            // Covers the strip from 10 below to 104 above the bottom edge, and 20 beyond each
            // side.
            blocker.SetAnchorsAndMargins(Vector2.Zero, new(1, 0),
                left: -20, bottom: -10, right: -20, top: -heightAboveScreenBottom);
            blocker.Object.Add<Image>(static image => image.Color = Color.Clear);
            panel.overlayBlocker = blocker.Object;
            panel.SetOverlayBlockerActive(false);
        }) with
        { NeedsSignIn = true };

    /// <summary>
    /// Looked up at each use, so it follows the user who is current at that moment.
    /// </summary>
    static Currency Currency => ServerService.User.Currency;

    public UI_NavBar_Button GetShopButton() => navBarButtons[(int)State.Shop];

    public UI_NavBar_Button GetDecksButton() => navBarButtons[(int)State.DeckSelection];

    public UI_NavBar_Button GetBattleButton() => navBarButtons[(int)State.MainMenu];

    public UI_NavBar_Button GetArmoryButton() => navBarButtons[(int)State.Armory];

    public UI_NavBar_Button GetKavomariButton() => navBarButtons[(int)State.Kavomari];

    public SceneObject GetZozoveCounter() => topBar.Zozove.Object;

    public void ShowFriendRequestCount(int count)
    {
        // The label's parent is the badge, so at zero the whole badge disappears and not just the
        // number.
        var badge = topBar.FriendRequestCount.Object.Parent!;
        badge.SetActive(count > 0);
        topBar.FriendRequestCount.SetTextDirectly($"{count}");
    }

    public void SetOverlayBlockerActive(bool active) => overlayBlocker.SetActive(active);

    public void SetButtonStates(State newState)
    {
        // Only the deck button has a condition: it needs at least one owned active Korvu.
        foreach (var button in navBarButtons)
            button.Refresh(selected: button.GoToState == newState,
                interactable: button.GoToState != State.DeckSelection
                    || KorvuService.instance.NumOwnedActiveKorvus > 0,
                alerts[(int)button.GoToState]);
        navigationBar.SelectedIndex = (int)newState;
        currentStateSet = true;
    }

    protected override void OnInit()
    {
        foreach (var button in navBarButtons)
            button.OnTapAction += OnNavButtonTapped;
        FSM_Hub.OnMenuChanged += SetButtonStates;
        // Friends goes to the main menu state first, while Settings opens its popup from the
        // current state.
        topBar.Friends.OnClick += () => RunInMainMenu(static menu => menu.UI_ShowSocialPage());
        topBar.Settings.OnClick += () => UIPanelService.GetPanel<PNL_MainMenu>().UI_OpenSettingsPopup();
        ShowFriendRequestCount(0);
    }

    protected override void OnShown()
    {
        if (!currentStateSet)
            SetButtonStates(State.MainMenu);
        SetZozove();
        // Removing the handler first keeps it attached once even if OnShown runs twice in a row;
        // otherwise one change would start two counts.
        Currency.OnZozoveUpdated -= CurrencyUpdated;
        Currency.OnZozoveUpdated += CurrencyUpdated;
        Locked = true;
    }

    protected override void OnHidden()
    {
        Currency.OnZozoveUpdated -= CurrencyUpdated;
        Locked = true;
    }

    static void OnNavButtonTapped(State state)
    {
        // Until FTUEService reports completion, taps are neither logged nor followed.
        if (!FTUEService.HasCompletedFTUE)
            return;
        AnalyticsService.LogButtonPressed("MainNav_" + state);
        // Without an active Korvu, the armory button leads to KavomariCreation. In the other cases
        // the enum name is the state name, so State.Shop opens "Shop" and renaming a value would
        // break its button.
        FSM_Hub.FSM.ChangeState(state == State.Armory && KorvuService.instance.NumOwnedActiveKorvus == 0
            ? "KavomariCreation" : state.ToString());
    }

    void RunInMainMenu(Action<PNL_MainMenu> action)
    {
        // Does not enter the state again if the hub is already in it.
        if (!FSM_Hub.FSM.IsInState("MainMenu"))
            FSM_Hub.FSM.ChangeState("MainMenu");
        action(UIPanelService.GetPanel<PNL_MainMenu>());
    }

    void SetZozove()
    {
        ShowZozoveAmount(currentlyShownZozoveAmount = Currency.Zozove);
        topBar.Essence.SetTextDirectly(static () => LocManager.FormatNumber(Currency.Essence));
    }

    void CurrencyUpdated() => StartRoutine(ChangeZozoveAmount());

    IEnumerator ChangeZozoveAmount()
    {
        // Both ends are fixed for the whole count, even if the currency changes again meanwhile.
        var (oldAmount, newAmount) = (currentlyShownZozoveAmount, Currency.Zozove);
        if (newAmount > oldAmount)
            zozoveTweenAnimation.Play();
        // The elapsed time is also the fraction, so the count takes about a second: from 100 to
        // 300, it shows 150 after 0.25 seconds.
        for (var time = 0f; time < 1; time += Time.Delta)
        {
            ShowZozoveAmount((int)MathF.Round(oldAmount + (newAmount - oldAmount) * time));
            yield return null;
        }
        if (oldAmount < newAmount)
        {
            zozoveTweenAnimation.Stop();
            // Stopping can leave the pulse at any size, so the scale is put back to normal.
            zozoveTweenAnimation.Object.LocalScale = Vector3.One;
        }
        // The loop ends before it shows the full amount. This shows the current one and stores it
        // as the start of the next count.
        SetZozove();
    }

    void ShowZozoveAmount(int amount) => topBar.Zozove.SetTextDirectly(() => LocManager.FormatNumber(amount));
}
