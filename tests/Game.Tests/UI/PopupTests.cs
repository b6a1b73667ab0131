using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Tests.UI;

/// <summary>Tests that each caller of a popup gets its own answer, and that the next popup always appears.</summary>
public sealed class PopupTests : IDisposable
{
    readonly PanelScreen screen = new(PanelScreen.CreateSettings(CreatePopup("A"), CreatePopup("B"), CreatePopup("C")));

    public void Dispose() => screen.Dispose();

    static UIPanelReference CreatePopup(string id) =>
        UIPanelReference.Create<UIPanel>(id, panel => panel.Object.Add<UIPanelTweenAnimator>(animator =>
            (animator.OnOpen, animator.OnClose) = (new(GrowTween), new(GrowTween))));

    static TweenData GrowTween => new() { AnimationType = AnimationType.ScaleUniform, Seconds = 0.1f };

    UIPanel this[PanelID id] => screen.Panels.GetPanel(id);

    string VisiblePopups => string.Concat(new[] { "A", "B", "C" }.Where(id => screen.Panels.ActivePanels.Contains(id)));

    /// <summary>
    /// Requests a popup. When it appears, <paramref name="content"/> is added to <paramref name="shownContents"/>.
    /// </summary>
    Task<string> RequestPopup(string id, List<string>? shownContents = null, string content = "",
        bool clearQueue = false, CancellationToken cancel = default)
    {
        this[id].OnPopupShown(_ => shownContents?.Add(content));
        return this[id].ShowPopupAsync(clearQueue, cancel);
    }

    static string[] GetAnswers(params Task<string>[] answers) =>
        [.. answers.Select(answer => answer.IsCompletedSuccessfully ? answer.Result : "no answer")];

    void FinishAnimations()
    {
        for (var i = 0; i < 20; i++)
            screen.Step();
    }

    [Fact]
    public void Popups_appear_one_at_a_time_and_each_caller_gets_its_own_answer()
    {
        var shownContents = new List<string>();
        Task<string>[] answers = [RequestPopup("A", shownContents, "first"),
            RequestPopup("B", shownContents, "second"), RequestPopup("A", shownContents, "third")];
        Assert.Equal(["first"], shownContents);
        this["A"].UI_ClosePopup_Custom("maybe");
        Assert.Equal(["first"], shownContents);
        FinishAnimations();
        Assert.Equal("B", VisiblePopups);
        screen.Panels.Hide(this["B"]);
        FinishAnimations();
        Assert.Equal(["first", "second", "third"], shownContents);
        Assert.Equal("A", VisiblePopups);
        this["A"].UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["maybe", "Cancel", "Confirm"], GetAnswers(answers));
        Assert.Equal("", VisiblePopups);
        Assert.False(this["A"].Object.IsActive);
    }

    [Fact]
    public void A_popup_removed_from_the_queue_appears_only_after_a_new_request()
    {
        var shownContents = new List<string>();
        var (first, removed, next) = (RequestPopup("A"), RequestPopup("B", shownContents, "old"), RequestPopup("C"));
        screen.Panels.RemovePanelFromPopupQueue("B");
        this["A"].UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal("C", VisiblePopups);
        var repeated = RequestPopup("B", shownContents, "new");
        this["C"].UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["new"], shownContents);
        Assert.Equal(["Confirm", "Cancel", "Confirm", "no answer"], GetAnswers(first, removed, next, repeated));
    }

    [Fact]
    public void A_request_that_fails_does_not_delay_the_others()
    {
        using var cancel = new CancellationTokenSource();
        var visible = RequestPopup("A", cancel: cancel.Token);
        var waiting = RequestPopup("B", cancel: cancel.Token);
        this["C"].OnPopupShown(_ => throw new InvalidOperationException("broken on purpose"));
        this["C"].OnPanelHidden += () => throw new InvalidOperationException("broken again");
        var failing = this["C"].ShowPopupAsync();
        this["B"].Locked = true;
        var locked = RequestPopup("B");
        var last = RequestPopup("A");
        cancel.Cancel();
        FinishAnimations();
        Assert.True(visible.IsCanceled && waiting.IsCanceled);
        Assert.Equal(["Cancel", "Cancel"], GetAnswers(failing, locked));
        Assert.Equal("A", VisiblePopups);
        this["A"].UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["Confirm"], GetAnswers(last));
    }

    [Fact]
    public void A_popup_that_is_locked_when_shown_still_waits_for_its_turn()
    {
        RequestPopup("A");
        this["B"].LockWhenShown().ShowPopup();
        this["A"].UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(("B", true), (VisiblePopups, this["B"].Locked));
    }

    [Fact]
    public void A_request_that_clears_the_queue_waits_for_the_visible_popup()
    {
        Task<string>[] answers = [RequestPopup("A"), RequestPopup("B"), RequestPopup("C"),
            RequestPopup("B", clearQueue: true)];
        FinishAnimations();
        Assert.Equal("A", VisiblePopups);
        this["A"].UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal("B", VisiblePopups);
        this["B"].UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["Confirm", "Cancel", "Cancel", "Confirm"], GetAnswers(answers));
    }
}
