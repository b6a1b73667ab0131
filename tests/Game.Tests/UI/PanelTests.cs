/*
 * Checks how panels open, close, queue answers and move through the navigation history, using real
 * panels in a PanelFixture. Two kinds of screen serve most tests: four tagged panels for questions
 * of visibility, and one RecordingPanel whose hooks and animation the test can follow. A
 * ManualAnimation ends only on request, so a test can act while a panel is opening or closing.
 * After End a frame has to run before the test looks at the new state.
 */
namespace Korvu.Game.Tests.UI;

public sealed class PanelTests
{
    /// <summary>
    /// Shared by the RecordingPanel hooks and the listener added in CreateScreenWithRecordingPanel.
    /// xUnit runs the tests of one class one after another, so they don't mix their entries, but
    /// entries survive from test to test: clear the list before relying on it.
    /// </summary>
    static readonly List<string> hookCalls = [];

    static UIPanelReference CreatePanel(string id, params PanelTag[] tags) =>
        UIPanelReference.Create<UIPanel>(id, _ => { }) with { PanelTags = tags };

    /// <summary>
    /// Bar and Menu share the tag hub, only Menu has main, and Shop and Quests have no tag, so each
    /// way of selecting panels gives a different result.
    /// </summary>
    static PanelFixture CreateHubScreen() => new(
        CreatePanel("Bar", "hub"), CreatePanel("Menu", "hub", "main"), CreatePanel("Shop"), CreatePanel("Quests"));

    /// <summary>
    /// Sorting makes the result independent of the order in which panels were activated: Shop and
    /// Bar give BarShop.
    /// </summary>
    static string JoinVisiblePanelIds(PanelFixture screen) =>
        string.Concat(screen.Panels.ActivePanels.Select(id => id.ToString()).Order());

    /// <summary>
    /// Accepts subclasses of InvalidOperationException as well, so tests depend on the message
    /// rather than on the exact type.
    /// </summary>
    static string GetErrorMessage(Action action) => Assert.ThrowsAny<InvalidOperationException>(action).Message;

    /// <summary>
    /// The listener is attached while the panel is being created, so its entry shows when
    /// OnPanelShown fires relative to the overridden hooks.
    /// </summary>
    static PanelFixture CreateScreenWithRecordingPanel() =>
        new(UIPanelReference.Create<RecordingPanel>("A", panel =>
        {
            panel.OnPanelShown += () => hookCalls.Add("listeners");
            panel.Animation = panel.Object.Add<ManualAnimation>();
        }));

    [Fact]
    public void A_panel_cannot_be_shown_while_it_is_locked()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        hookCalls.Clear();
        panel.Locked = true;
        panel.Show();
        panel.Locked = false;
        // The lock is already off here, so a null state also proves that unlocking doesn't replay
        // the ignored request. The second Show then proves that only the lock stood in the way.
        Assert.Null(panel.CurrentState);
        Assert.Empty(hookCalls);
        panel.Show();
        Assert.Equal(UIPanel.PanelTurningOnState, panel.CurrentState);
    }

    [Fact]
    public void A_panel_blocks_input_while_it_opens()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        panel.Show();
        Assert.Equal((UIPanel.PanelTurningOnState, true), (panel.CurrentState, panel.IsAnimating));
        Assert.False(Engine.Canvases.CanvasGroup.AllowsInteraction(panel.Object));
        // End completes the animation's task, but the panel reacts to it in the next frame, hence
        // the frame before the assertions.
        panel.Animation.End();
        screen.RunFrame();
        Assert.Equal(UIPanel.PanelOnState, panel.CurrentState);
        Assert.True(Engine.Canvases.CanvasGroup.AllowsInteraction(panel.Object));
    }

    [Fact]
    public void A_closing_panel_can_be_shown_again()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        panel.Show();
        // Reverses the direction twice while animations are running. ManualAnimation replaces its
        // completion source at each start, so End finishes just the latest animation, and the
        // panel must reach its open state without the earlier ones.
        panel.Hide();
        panel.Show();
        panel.Animation.End();
        screen.RunFrame();
        Assert.Equal(UIPanel.PanelOnState, panel.CurrentState);
        Assert.True(Engine.Canvases.CanvasGroup.AllowsInteraction(panel.Object));
    }

    [Fact]
    public void A_panel_can_be_shown_again_in_the_frame_in_which_its_closing_animation_ends()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        panel.Show();
        panel.Animation.End();
        screen.RunFrame();
        List<string> log = [];
        // MessageLogged is static and outlives the test, so the handler is removed again below.
        // The log is searched because an exception in the panel's asynchronous work need not reach
        // the calls made here.
        Log.MessageLogged += CollectLine;
        panel.Hide();
        panel.Animation.End();
        // No frame runs between End and Show, so the finished closing animation has not been
        // processed yet. When it is, it must not turn the reopened panel off.
        panel.Show();
        screen.RunFrame();
        Log.MessageLogged -= CollectLine;
        Assert.Equal(UIPanel.PanelTurningOnState, panel.CurrentState);
        Assert.DoesNotContain(log, line => line.Contains("Exception"));

        void CollectLine(Engine.Diagnostics.LogLevel level, string line) => log.Add(line);
    }

    [Fact]
    public void WaitClosed_completes_when_the_closing_animation_ends()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        panel.Show();
        panel.Animation.End();
        screen.RunFrame();
        // Requested while the panel is still open: the task has to stay pending through Hide and
        // complete only once the animation is over.
        var closing = panel.WaitClosed();
        panel.Hide();
        Assert.False(closing.IsCompleted);
        panel.Animation.End();
        screen.RunFrame();
        Assert.True(closing.IsCompletedSuccessfully);
        Assert.False(panel.Object.IsActive);
    }

    [Fact]
    public void A_panel_calls_its_hooks_in_order()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        hookCalls.Clear();
        panel.Show();
        panel.Hide();
        panel.Show();
        panel.Animation.End();
        screen.RunFrame();
        panel.Hide();
        panel.Hide();
        panel.Animation.End();
        screen.RunFrame();
        // The first Show gives on, listeners, show; Hide interrupts it with off, hide, so no shown
        // follows. The second Show repeats the three entries, and its finished animation adds
        // shown. Of the last two Hide calls the first adds off, hide, the second only hide because
        // the panel is already closing. The end of the animation adds hidden.
        Assert.Equal(["on", "listeners", "show", "off", "hide", "on", "listeners", "show", "shown", "off", "hide",
            "hide", "hidden"], hookCalls);
    }

    [Fact]
    public void Navigating_back_restores_earlier_panels()
    {
        using var screen = CreateHubScreen();
        var panels = screen.Panels;
        panels.TransitionMultiple(["Bar", "Menu"], _pushNavigationState: true);
        // Bar is in both lists and stays visible, so showing wins over hiding.
        panels.TransitionMultiple(["Bar", "Shop"], _toHide: ["Menu", "Bar"], _pushNavigationState: true);
        Assert.Equal("BarShop", JoinVisiblePanelIds(screen));
        panels.ShowOnly((PanelID)"Quests", _pushNavigationState: true);
        Assert.Equal("Quests", JoinVisiblePanelIds(screen));
        panels.NavigateBack();
        Assert.Equal("BarShop", JoinVisiblePanelIds(screen));
        // Goes back to the earlier set that holds a panel tagged main, which is Bar and Menu, and
        // restores the whole set, not just Menu.
        panels.NavigateBackTo((PanelTag)"main");
        Assert.Equal("BarMenu", JoinVisiblePanelIds(screen));
    }

    [Fact]
    public void Panels_can_be_shown_and_hidden_by_tag()
    {
        using var screen = CreateHubScreen();
        var panels = screen.Panels;
        panels.Show((PanelTag)"hub");
        Assert.Equal("BarMenu", JoinVisiblePanelIds(screen));
        // A single unknown tag yields null, whereas the call with two unknown tags in
        // Requests_for_missing_panels_throw raises an exception.
        Assert.Null(panels.Hide((PanelTag)"nothing"));
        panels.ShowOnly((PanelTag)"main");
        Assert.Equal("Menu", JoinVisiblePanelIds(screen));
        panels.Hide((PanelTag)"main");
        Assert.Equal("", JoinVisiblePanelIds(screen));
    }

    [Fact]
    public void Requests_for_missing_panels_throw()
    {
        using var screen = CreateHubScreen();
        var panels = screen.Panels;
        panels.ShowOnly((PanelID)"Shop", _pushNavigationState: true);
        panels.ClearNavHistory();
        // Leaves the current set, Shop, as the sole entry in the history. There is nothing earlier
        // to return to, and NavigateBackTo doesn't count the current set either, although Shop is
        // visible.
        panels.PushNavigationState();
        Assert.Equal("No panel sets pushed to navigation", GetErrorMessage(() => panels.NavigateBack()));
        Assert.Equal("No panel found in nav history with id: Shop",
            GetErrorMessage(() => panels.NavigateBackTo((PanelID)"Shop")));
        Assert.Equal("Could not find any panel with id: <None>", GetErrorMessage(() => panels.Show((PanelID)"")));
        Assert.Equal("No panels found with any of the given tags",
            GetErrorMessage(() => panels.Hide((PanelTag)"x", (PanelTag)"y")));
    }

    /// <summary>
    /// The duplicate is found while the service starts. The expected type reaches this test only
    /// because PanelFixture unwraps the AggregateException.
    /// </summary>
    [Fact]
    public void Two_panels_with_the_same_id_throw() => Assert.Equal(
        "Duplicate panel ids. Two panel prefabs (RecordingPanel and UIPanel) are both using the panel id 'A'",
        GetErrorMessage(() =>
            new PanelFixture(UIPanelReference.Create<RecordingPanel>("A", _ => { }), CreatePanel("A"))));

    [Fact]
    public void A_popup_loaded_on_demand_is_removed_after_all_ShowPopupAsync_calls_are_answered()
    {
        using var screen = new PanelFixture(new UIPanelSettings
        {
            DefaultCanvas = new("UI"), PanelPrefabs = [CreatePanel("A")], LoadPanelsOnDemand = true,
        });
        var panel = screen.Panels.Show((PanelID)"A");
        // Two requests wait for the same panel, so it has to open twice. The first close must not
        // remove it, since the second request still needs it.
        var answers = new[] { panel.ShowPopupAsync(), panel.ShowPopupAsync() };
        panel.UI_ClosePopup_Confirm();
        screen.RunFrame();
        panel.UI_ClosePopup_Custom("second");
        screen.RunFrame();
        Assert.All(answers, answer => Assert.True(answer.IsCompletedSuccessfully));
        Assert.False(panel.IsAlive());
        // GetPanel doesn't load a missing panel, while Show does, and creates a new instance
        // rather than reviving the removed one.
        Assert.Equal("No panel found with id: A", GetErrorMessage(() => screen.Panels.GetPanel((PanelID)"A")));
        Assert.NotSame(panel, screen.Panels.Show((PanelID)"A"));
    }

    [Fact]
    public void All_blank_panel_ids_are_equal_but_a_panel_set_distinguishes_them()
    {
        Assert.True(new PanelID("") == new PanelID(null) && new PanelID(" ") == PanelID.None);
        Assert.DoesNotContain(new PanelID(null), new PanelSet([""]));
    }

    [Fact]
    public void PanelID_None_is_sorted_last() => Assert.Equal(["a", "b", "<None>"],
        new PanelID[] { PanelID.None, "b", "a" }.Order().Select(id => id.ToString()));

    /// <summary>
    /// The aspect ratio decides. 2340 by 1080 is 2.17 times as wide as high and scales by height,
    /// while 1280 by 720, at 1.78, scales by width. Upright, 1080 by 1920 scales by height and the
    /// narrower 1080 by 2400 by width.
    /// </summary>
    [Theory]
    // The last value, matchWidthOrHeight, is 0 for scaling by width and 1 for scaling by height.
    [InlineData(2340, 1080, 1920, 1)]
    [InlineData(1280, 720, 1920, 0)]
    // Upright screens that are almost square use the landscape layout, whose reference width is 1920.
    [InlineData(960, 1040, 1920, 0)]
    [InlineData(1080, 1920, 1080, 1)]
    [InlineData(1080, 2400, 1080, 0)]
    public void Canvases_scale_by_width_or_height_whichever_has_less_space(
        int width, int height, float referenceWidth, float matchWidthOrHeight)
    {
        using var screen = new PanelFixture(CreatePanel("A"));
        screen.World.Screen.Resize(width, height);
        screen.RunFrame();
        var scaler = screen.World.Find<Engine.Canvases.CanvasScaler>()!;
        Assert.Equal((referenceWidth, matchWidthOrHeight),
            (scaler.ReferenceResolution.X, scaler.MatchWidthOrHeight));
    }

    /// <summary>
    /// Adds one word to hookCalls per hook, so that a single list shows the order across hooks and
    /// listeners. Names must stay distinct, since the order test compares them literally.
    /// </summary>
    sealed class RecordingPanel : UIPanel
    {
        /// <summary>
        /// Null until the creation callback sets it, so only panels from
        /// CreateScreenWithRecordingPanel can have their animation ended by a test.
        /// </summary>
        public ManualAnimation Animation { get; set; } = null!;

        protected override void OnTurnOn() => hookCalls.Add("on");

        protected override void OnShown() => hookCalls.Add("shown");

        protected override void OnTurnOff() => hookCalls.Add("off");

        protected override void OnHidden() => hookCalls.Add("hidden");

        protected override void OnShowCalled() => hookCalls.Add("show");

        protected override void OnHideCalled() => hookCalls.Add("hide");
    }

    /// <summary>An animation that runs until <see cref="End"/> is called.</summary>
    sealed class ManualAnimation : Component, IPanelAnimationHandler
    {
        TaskCompletionSource completionSource = new();

        public Task TurnOn() => Begin();

        public Task TurnOff() => Begin();

        /// <summary>
        /// Calling this twice, or before an animation has begun, changes no task that a panel waits
        /// for: TrySetResult returns false instead of throwing.
        /// </summary>
        public void End() => completionSource.TrySetResult();

        Task Begin()
        {
            // Every start needs a fresh source, because a completed one would make the next
            // animation end at once. The task of an interrupted animation is left unfinished.
            completionSource = Engine.Tasks.MainThread.CreateCompletionSource();
            return completionSource.Task;
        }
    }
}
