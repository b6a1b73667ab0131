namespace Korvu.Game.Tests.UI;

public sealed class PanelTests
{
    static readonly List<string> calls = [];

    static UIPanelReference CreatePanel(string id, params PanelTag[] tags) =>
        UIPanelReference.Create<UIPanel>(id, _ => { }) with { PanelTags = tags };

    static PanelScreen CreateHubScreen() => new(PanelScreen.CreateSettings(
        CreatePanel("Bar", "hub"), CreatePanel("Menu", "hub", "main"), CreatePanel("Shop"), CreatePanel("Quests")));

    static string GetVisiblePanels(PanelScreen screen) =>
        string.Concat(screen.Panels.ActivePanels.Select(id => id.ToString()).Order());

    static string GetErrorMessage(Action action) => Assert.ThrowsAny<InvalidOperationException>(action).Message;

    static PanelScreen CreateScreenWithRecordingPanel() =>
        new(PanelScreen.CreateSettings(UIPanelReference.Create<RecordingPanel>("A", panel =>
        {
            panel.OnPanelShown += () => calls.Add("listeners");
            panel.TestAnimation = panel.Object.Add<SlowAnimation>();
        })));

    [Fact]
    public void A_panel_cannot_be_shown_while_it_is_locked()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        calls.Clear();
        panel.Locked = true;
        panel.Show();
        panel.Locked = false;
        Assert.Null(panel.CurrentState);
        Assert.Empty(calls);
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
        panel.TestAnimation.End();
        screen.Step();
        Assert.Equal(UIPanel.PanelOnState, panel.CurrentState);
        Assert.True(Engine.Canvases.CanvasGroup.AllowsInteraction(panel.Object));
    }

    [Fact]
    public void A_closing_panel_can_be_shown_again()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        panel.Show();
        panel.Hide();
        panel.Show();
        panel.TestAnimation.End();
        screen.Step();
        Assert.Equal(UIPanel.PanelOnState, panel.CurrentState);
        Assert.True(Engine.Canvases.CanvasGroup.AllowsInteraction(panel.Object));
    }

    [Fact]
    public void WaitClosed_completes_when_the_closing_animation_ends()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        panel.Show();
        panel.TestAnimation.End();
        screen.Step();
        var closed = panel.WaitClosed();
        panel.Hide();
        Assert.False(closed.IsCompleted);
        panel.TestAnimation.End();
        screen.Step();
        Assert.True(closed.IsCompletedSuccessfully);
        Assert.False(panel.Object.IsActive);
    }

    [Fact]
    public void A_panel_calls_its_hooks_in_order()
    {
        using var screen = CreateScreenWithRecordingPanel();
        var panel = screen.Panels.GetPanel<RecordingPanel>();
        calls.Clear();
        panel.Show();
        panel.Hide();
        panel.Show();
        panel.TestAnimation.End();
        screen.Step();
        panel.Hide();
        panel.Hide();
        panel.TestAnimation.End();
        screen.Step();
        Assert.Equal(["on", "listeners", "show", "off", "hide", "on", "listeners", "show", "shown", "off", "hide",
            "hide", "hidden"], calls);
    }

    [Fact]
    public void Navigating_back_restores_earlier_panels()
    {
        using var screen = CreateHubScreen();
        var panels = screen.Panels;
        panels.TransitionMultiple(["Bar", "Menu"], _pushNavigationState: true);
        panels.TransitionMultiple(["Bar", "Shop"], ["Menu", "Bar"], _pushNavigationState: true);
        Assert.Equal("BarShop", GetVisiblePanels(screen));
        panels.ShowOnly((PanelID)"Quests", true);
        Assert.Equal("Quests", GetVisiblePanels(screen));
        panels.NavigateBack();
        Assert.Equal("BarShop", GetVisiblePanels(screen));
        panels.NavigateBackTo((PanelTag)"main");
        Assert.Equal("BarMenu", GetVisiblePanels(screen));
    }

    [Fact]
    public void Panels_can_be_shown_and_hidden_by_tag()
    {
        using var screen = CreateHubScreen();
        var panels = screen.Panels;
        panels.Show((PanelTag)"hub");
        Assert.Equal("BarMenu", GetVisiblePanels(screen));
        Assert.Null(panels.Hide((PanelTag)"nothing"));
        panels.ShowOnly((PanelTag)"main");
        Assert.Equal("Menu", GetVisiblePanels(screen));
        panels.Hide((PanelTag)"main");
        Assert.Equal("", GetVisiblePanels(screen));
    }

    [Fact]
    public void Requests_for_missing_panels_are_errors()
    {
        using var screen = CreateHubScreen();
        var panels = screen.Panels;
        panels.ShowOnly((PanelID)"Shop", true);
        panels.ClearNavHistory();
        panels.PushNavigationState();
        Assert.Equal("No panel sets pushed to navigation", GetErrorMessage(() => panels.NavigateBack()));
        Assert.Equal("No panel found in nav history with id: Shop",
            GetErrorMessage(() => panels.NavigateBackTo((PanelID)"Shop")));
        Assert.Equal("Could not find any panel with id: <None>", GetErrorMessage(() => panels.Show((PanelID)"")));
        Assert.Equal("No panels found with any of the given tags",
            GetErrorMessage(() => panels.Hide((PanelTag)"x", (PanelTag)"y")));
    }

    [Fact]
    public void Two_panels_with_the_same_id_are_an_error() => Assert.Equal(
        "Duplicate panel ids. Two panel prefabs (RecordingPanel and UIPanel) are both using the panel id 'A'",
        GetErrorMessage(() =>
            new PanelScreen(PanelScreen.CreateSettings(
                UIPanelReference.Create<RecordingPanel>("A", _ => { }), CreatePanel("A")))));

    [Fact]
    public void A_panel_loaded_on_demand_is_removed_after_its_last_popup_request()
    {
        using var screen = new PanelScreen(new()
        {
            DefaultCanvas = new("UI"), PanelPrefabs = [CreatePanel("A")], LoadPanelsOnDemand = true,
        });
        var firstPanel = screen.Panels.Show((PanelID)"A");
        var answers = new[] { firstPanel.ShowPopupAsync(), firstPanel.ShowPopupAsync() };
        firstPanel.UI_ClosePopup_Confirm();
        screen.Step();
        firstPanel.UI_ClosePopup_Custom("second");
        screen.Step();
        Assert.All(answers, answer => Assert.True(answer.IsCompletedSuccessfully));
        Assert.False(firstPanel.IsAlive());
        Assert.Equal("No panel found with id: A", GetErrorMessage(() => screen.Panels.GetPanel((PanelID)"A")));
        Assert.NotSame(firstPanel, screen.Panels.Show((PanelID)"A"));
    }

    [Fact]
    public void Blank_panel_ids_are_equal_but_a_panel_set_distinguishes_them()
    {
        Assert.True(new PanelID("") == new PanelID(null) && new PanelID(" ") == PanelID.None);
        Assert.DoesNotContain(new PanelID(null), new PanelSet([""]));
    }

    [Fact]
    public void Missing_panel_ids_are_sorted_last() => Assert.Equal(["a", "b", "<None>"],
        new PanelID[] { PanelID.None, "b", "a" }.Order().Select(id => id.ToString()));

    [Theory]
    [InlineData(2340, 1080, 1920, 1)]
    [InlineData(1280, 720, 1920, 0)]
    [InlineData(960, 1040, 1920, 0)]
    [InlineData(1080, 1920, 1080, 1)]
    [InlineData(1080, 2400, 1080, 0)]
    public void Canvases_scale_by_the_side_with_less_space(int width, int height, float referenceWidth,
        float matchWidthOrHeight)
    {
        using var screen = new PanelScreen(PanelScreen.CreateSettings(CreatePanel("A")));
        screen.World.Screen.Resize(width, height);
        screen.Step();
        var scaler = screen.World.Find<Engine.Canvases.CanvasScaler>()!;
        Assert.Equal((referenceWidth, matchWidthOrHeight),
            (scaler.ReferenceResolution.X, scaler.MatchWidthOrHeight));
    }

    sealed class RecordingPanel : UIPanel
    {
        public SlowAnimation TestAnimation { get; set; } = null!;

        protected override void OnTurnOn() => calls.Add("on");

        protected override void OnShown() => calls.Add("shown");

        protected override void OnTurnOff() => calls.Add("off");

        protected override void OnHidden() => calls.Add("hidden");

        protected override void OnShowCalled() => calls.Add("show");

        protected override void OnHideCalled() => calls.Add("hide");
    }

    /// <summary>An animation that continues until <see cref="End"/> is called.</summary>
    sealed class SlowAnimation : Component, IPanelAnimationHandler
    {
        TaskCompletionSource pending = new();

        public Task TurnOn() => Begin();

        public Task TurnOff() => Begin();

        public void End() => pending.TrySetResult();

        Task Begin()
        {
            pending = Engine.Tasks.MainThread.CreateCompletionSource();
            return pending.Task;
        }
    }
}
