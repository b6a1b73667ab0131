using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Tests.UI;

/// <summary>Whatever happens to popups, each caller must get its own answer, and the next popup must appear.</summary>
public sealed class PopupTests : IDisposable
{
    readonly PanelScreen screen = new(PanelScreen.Settings(Popup("A"), Popup("B"), Popup("C")));

    public void Dispose() => screen.Dispose();

    static UIPanelReference Popup(string id) =>
        UIPanelReference.Of<UIPanel>(id, panel => panel.Object.Add<UIPanelTweenAnimator>(animator =>
            (animator.OnOpen, animator.OnClose) = (new(Grow), new(Grow))));

    static TweenData Grow => new() { AnimationType = AnimationType.ScaleUniform, Seconds = 0.1f };

    UIPanel this[PanelID id] => screen.Panels.GetPanel(id);

    string OnScreen => string.Concat(new[] { "A", "B", "C" }.Where(id => screen.Panels.ActivePanels.Contains(id)));

    /// <summary>Sends a request. Its content is a word that the popup carries while it is shown.</summary>
    Task<string> Ask(string id, List<string>? shown = null, string word = "", bool clear = false,
        CancellationToken cancel = default)
    {
        this[id].OnPopupShown(_ => shown?.Add(word));
        return this[id].ShowPopupAsync(clear, cancel);
    }

    static string[] Heard(params Task<string>[] answers) =>
        [.. answers.Select(answer => answer.IsCompletedSuccessfully ? answer.Result : "nothing")];

    void Settle()
    {
        for (var i = 0; i < 20; i++)
            screen.Step();
    }

    [Fact]
    public void Popups_appear_one_at_a_time_and_each_caller_gets_its_own_answer()
    {
        var shown = new List<string>();
        Task<string>[] answers = [Ask("A", shown, "first"), Ask("B", shown, "second"), Ask("A", shown, "third")];
        Assert.Equal(["first"], shown);
        this["A"].UI_ClosePopup_Custom("maybe");
        Assert.Equal(["first"], shown);
        Settle();
        Assert.Equal("B", OnScreen);
        screen.Panels.Hide(this["B"]);
        Settle();
        Assert.Equal(["first", "second", "third"], shown);
        Assert.Equal("A", OnScreen);
        this["A"].UI_ClosePopup_Confirm();
        Settle();
        Assert.Equal(["maybe", "Cancel", "Confirm"], Heard(answers));
        Assert.Equal("", OnScreen);
        Assert.False(this["A"].Object.IsActive);
    }

    [Fact]
    public void A_cancelled_popup_leaves_no_request_behind()
    {
        var shown = new List<string>();
        var (first, dropped, next) = (Ask("A"), Ask("B", shown, "old"), Ask("C"));
        screen.Panels.RemovePanelFromPopupQueue("B");
        this["A"].UI_ClosePopup_Confirm();
        Settle();
        Assert.Equal("C", OnScreen);
        var asked = Ask("B", shown, "new");
        this["C"].UI_ClosePopup_Confirm();
        Settle();
        Assert.Equal(["new"], shown);
        Assert.Equal(["Confirm", "Cancel", "Confirm", "nothing"], Heard(first, dropped, next, asked));
    }

    [Fact]
    public void A_request_that_fails_does_not_delay_the_others()
    {
        using var cancel = new CancellationTokenSource();
        var visible = Ask("A", cancel: cancel.Token);
        var waiting = Ask("B", cancel: cancel.Token);
        this["C"].OnPopupShown(_ => throw new InvalidOperationException("broken on purpose"));
        this["C"].OnPanelHidden += () => throw new InvalidOperationException("broken again");
        var failing = this["C"].ShowPopupAsync();
        this["B"].Locked = true;
        var locked = Ask("B");
        var last = Ask("A");
        cancel.Cancel();
        Settle();
        Assert.True(visible.IsCanceled && waiting.IsCanceled);
        Assert.Equal(["Cancel", "Cancel"], Heard(failing, locked));
        Assert.Equal("A", OnScreen);
        this["A"].UI_ClosePopup_Confirm();
        Settle();
        Assert.Equal(["Confirm"], Heard(last));
    }

    [Fact]
    public void A_popup_that_only_its_buttons_may_close_still_waits_for_its_turn()
    {
        Ask("A");
        this["B"].LockWhenShown().ShowPopup();
        this["A"].UI_ClosePopup_Confirm();
        Settle();
        Assert.Equal(("B", true), (OnScreen, this["B"].Locked));
    }

    [Fact]
    public void A_request_that_clears_the_queue_follows_what_is_on_the_screen()
    {
        Task<string>[] answers = [Ask("A"), Ask("B"), Ask("C"), Ask("B", clear: true)];
        Settle();
        Assert.Equal("A", OnScreen);
        this["A"].UI_ClosePopup_Confirm();
        Settle();
        Assert.Equal("B", OnScreen);
        this["B"].UI_ClosePopup_Confirm();
        Settle();
        Assert.Equal(["Confirm", "Cancel", "Cancel", "Confirm"], Heard(answers));
    }
}
