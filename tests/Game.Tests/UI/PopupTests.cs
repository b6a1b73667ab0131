/*
 * Checks the popup queue: one popup is visible at a time, and each request receives its own
 * answer, in the order of the requests. RequestPopup registers a callback and returns the pending
 * answer; tests then close popups, let the tweens finish and compare the callbacks, the visible
 * ids and the answers. A closing popup holds up the next one until its animation has ended, so
 * FinishAnimations has to run between a close and the checks on its successor.
 */
using Korvu.Game.UI.Tweening;

namespace Korvu.Game.Tests.UI;

public sealed class PopupTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so every test starts with an empty
    /// queue.
    /// </summary>
    readonly PanelFixture fixture = new(CreatePopup("A"), CreatePopup("B"), CreatePopup("C"));

    public void Dispose() => fixture.Dispose();

    static UIPanelReference CreatePopup(string id) =>
        UIPanelReference.Create<UIPanel>(id, panel => panel.Object.Add<UIPanelTweenAnimator>(animator =>
            (animator.OnOpen, animator.OnClose) = (new(ScaleTween), new(ScaleTween))));

    /// <summary>
    /// Builds new data at each access, so the opening and closing tweens of a popup share no state.
    /// </summary>
    static TweenData ScaleTween => new() { AnimationType = AnimationType.ScaleUniform, Seconds = 0.1f };

    UIPanel GetPopup(PanelID id) => fixture.Panels.GetPanel(id);

    /// <summary>
    /// Walks a fixed list, so the text is always in the order A, B, C, whichever popup opened
    /// first.
    /// </summary>
    string VisiblePopupIds =>
        string.Concat(new[] { "A", "B", "C" }.Where(id => fixture.Panels.ActivePanels.Contains(id)));

    Task<string> RequestPopup(string id, List<string>? shownRequests = null, string requestName = "",
        bool clearQueue = false, CancellationToken cancellationToken = default)
    {
        // Must come before ShowPopupAsync: with nothing ahead in the queue the popup opens during
        // that call, and a later callback would miss it.
        GetPopup(id).OnPopupShown(_ => shownRequests?.Add(requestName));
        return GetPopup(id).ShowPopupAsync(clearQueue, cancellationToken);
    }

    /// <summary>
    /// Pending, cancelled and failed tasks all become "no answer". Result is read only from
    /// completed tasks, so this can't block.
    /// </summary>
    static string[] GetAnswers(params Task<string>[] answers) =>
        [.. answers.Select(answer => answer.IsCompletedSuccessfully ? answer.Result : "no answer")];

    void FinishAnimations()
    {
        // Twenty frames of 1/60 second make 0.33 seconds, enough for one popup to close in 0.1
        // seconds and the next to open in 0.1.
        for (var i = 0; i < 20; i++)
            fixture.RunFrame();
    }

    [Fact]
    public void Popups_appear_one_at_a_time_in_the_order_of_their_requests()
    {
        var shownRequests = new List<string>();
        RequestPopup("A", shownRequests, "first");
        RequestPopup("B", shownRequests, "second");
        RequestPopup("A", shownRequests, "third");
        Assert.Equal(["first"], shownRequests);
        GetPopup("A").UI_ClosePopup_Custom("maybe");
        // A is still closing, so B has not opened yet, even though A's answer has been given.
        Assert.Equal(["first"], shownRequests);
        FinishAnimations();
        Assert.Equal("B", VisiblePopupIds);
        fixture.Panels.Hide(GetPopup("B"));
        FinishAnimations();
        Assert.Equal(["first", "second", "third"], shownRequests);
        Assert.Equal("A", VisiblePopupIds);
        GetPopup("A").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal("", VisiblePopupIds);
        Assert.False(GetPopup("A").Object.IsActive);
    }

    [Fact]
    public void Each_request_gets_its_own_answer()
    {
        Task<string>[] answers = [RequestPopup("A"), RequestPopup("B"), RequestPopup("A")];
        GetPopup("A").UI_ClosePopup_Custom("maybe");
        FinishAnimations();
        // Hiding a popup through the service, without an answer, counts as Cancel.
        fixture.Panels.Hide(GetPopup("B"));
        FinishAnimations();
        GetPopup("A").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["maybe", "Cancel", "Confirm"], GetAnswers(answers));
    }

    [Fact]
    public void A_popup_removed_from_the_queue_appears_only_after_a_new_request()
    {
        var shownRequests = new List<string>();
        var (first, removed, next) = (RequestPopup("A"), RequestPopup("B", shownRequests, "old"), RequestPopup("C"));
        // Drops B's request along with its callback: the request is answered with Cancel, and
        // "old" is not recorded even when B opens later.
        fixture.Panels.RemovePanelFromPopupQueue("B");
        GetPopup("A").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal("C", VisiblePopupIds);
        var repeated = RequestPopup("B", shownRequests, "new");
        GetPopup("C").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["new"], shownRequests);
        Assert.Equal(["Confirm", "Cancel", "Confirm", "no answer"], GetAnswers(first, removed, next, repeated));
    }

    [Fact]
    public void Cancelled_and_failing_requests_do_not_delay_the_others()
    {
        using var cancellation = new CancellationTokenSource();
        var visible = RequestPopup("A", cancellationToken: cancellation.Token);
        var waiting = RequestPopup("B", cancellationToken: cancellation.Token);
        // Both handlers throw, one on opening and one on closing. The request must still be
        // answered, here with Cancel, and the queue must move on to B.
        GetPopup("C").OnPopupShown(_ => throw new InvalidOperationException("broken on purpose"));
        GetPopup("C").OnPanelHidden += () => throw new InvalidOperationException("broken again");
        var failing = GetPopup("C").ShowPopupAsync();
        // A locked popup can be neither shown nor hidden.
        GetPopup("B").Locked = true;
        var locked = RequestPopup("B");
        var last = RequestPopup("A");
        // One token serves the visible request and a waiting one, so this closes A and withdraws
        // the first request for B. C and the locked B then give way in turn, until the last
        // request opens A again.
        cancellation.Cancel();
        FinishAnimations();
        Assert.True(visible.IsCanceled && waiting.IsCanceled);
        Assert.Equal(["Cancel", "Cancel"], GetAnswers(failing, locked));
        Assert.Equal("A", VisiblePopupIds);
        GetPopup("A").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["Confirm"], GetAnswers(last));
    }

    [Fact]
    public void A_waiting_popup_is_locked_only_when_it_opens()
    {
        RequestPopup("A");
        // The lock has to wait until B opens, because a locked popup can't be shown and B would
        // never leave the queue.
        GetPopup("B").LockPopupWhenShown().ShowPopup();
        Assert.False(GetPopup("B").Locked);
        GetPopup("A").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(("B", true), (VisiblePopupIds, GetPopup("B").Locked));
    }

    [Fact]
    public void A_request_that_clears_the_queue_waits_for_the_visible_popup()
    {
        // The fourth request cancels the waiting B and C but leaves the visible A alone. A still
        // gets its Confirm, and only then does the new B open.
        Task<string>[] answers = [RequestPopup("A"), RequestPopup("B"), RequestPopup("C"),
            RequestPopup("B", clearQueue: true)];
        FinishAnimations();
        Assert.Equal("A", VisiblePopupIds);
        GetPopup("A").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal("B", VisiblePopupIds);
        GetPopup("B").UI_ClosePopup_Confirm();
        FinishAnimations();
        Assert.Equal(["Confirm", "Cancel", "Cancel", "Confirm"], GetAnswers(answers));
    }
}
