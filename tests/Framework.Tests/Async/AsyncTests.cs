/*
 * Tests AsyncResult, the conversion of a Task into one, routines registered under a key, and
 * MainThreadLock, with one behaviour per test. The outcome of an AsyncResult goes to callbacks
 * immediately, but a routine that yields it continues only when world.RunFrame is called. Most
 * tests append to the shared list log and compare its content, which checks both the order and the
 * number of calls.
 */
using System.Collections;
using Korvu.Engine.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Utilities;
using Quorvell.Async;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Async;

public sealed class AsyncTests : IDisposable
{
    /// <summary>
    /// Routines and waiting locks advance with the frames of this world, so it is needed even where
    /// a test does not mention it.
    /// </summary>
    readonly World world = new();
    readonly List<string> log = [];

    public void Dispose() => world.Dispose();

    [Fact]
    public async Task A_result_is_reported_once_to_callbacks_tasks_and_routines()
    {
        var result = new AsyncResult<int>(value => log.Add($"success {value}"), error => log.Add("error"));
        result.OnComplete += () => log.Add("complete");
        result.OnSuccess += () => log.Add("success");
        // The task is read and the routine started before there is a result, so both have to be
        // notified later.
        var task = result.Task;
        GlobalCoroutine.StartGlobalCoroutine(WaitForResult());
        result.Complete(3).Complete(4);
        // The general callbacks come before the one that takes the value. The list has no second
        // round for Complete(4), and no "routine" yet, because no frame has run.
        Assert.Equal(["complete", "success", "success 3"], log);
        Assert.Equal(3, await task);
        world.RunFrame(0.1f);
        Assert.Equal("routine", log[^1]);

        IEnumerator WaitForResult()
        {
            yield return result;
            log.Add("routine");
        }
    }

    [Fact]
    public void A_callback_added_after_the_result_receives_it_at_once()
    {
        // Complete returns the handle itself, which allows the chaining. The first value stays:
        // the late callback receives 3, not 4.
        var result = new AsyncResult<int>().Complete(3).Complete(4);
        result.OnSuccessResult += value => log.Add($"late {value}");
        result.OnError += _ => log.Add("never");
        Assert.Equal(["late 3"], log);
    }

    [Fact]
    public void A_failed_result_reports_its_error_and_keeps_its_value()
    {
        // The error and the value are separate, so a failed handle can still hand out "crumbs" as
        // a partial result.
        var failedResult = AsyncResult<string>.CreateAlreadyFailed("no bone", _result: "crumbs");
        failedResult.OnError += error => log.Add(error!);
        Assert.Equal(["no bone"], log);
        Assert.Equal("crumbs", failedResult.Result);
        // The text "no bone" becomes the message of an exception created for the task, as the
        // caller supplied none.
        Assert.Equal("no bone",
            Assert.IsType<InvalidOperationException>(failedResult.Task.Exception!.InnerException).Message);
    }

    [Fact]
    public void FailWithException_throws_only_the_first_time()
    {
        var result = new AsyncResult<string>();
        var error = new IOException("no power");
        // The braces drop the handle that FailWithException returns, which makes the lambda an
        // Action. The call stores the error in the handle and also throws the same instance.
        Assert.Same(error, Assert.Throws<IOException>(() => { result.FailWithException(error); }));
        Assert.Same(error, result.Task.Exception!.InnerException);
        Assert.Same(result, result.FailWithException(error));
    }

    [Fact]
    public void A_cancelled_result_cancels_its_task_but_can_still_complete()
    {
        var result = new AsyncResult<int>();
        var task = result.Task;
        result.Cancel();
        Assert.True(task.IsCanceled);
        result.OnSuccessResult += value => log.Add($"{value}");
        // Cancelling affects the task only. The handle stays open, and a later Complete still
        // calls OnSuccessResult.
        result.Complete(1);
        Assert.Equal(["1"], log);
    }

    [Fact]
    public void A_task_requested_from_a_cancelled_result_is_cancelled()
    {
        var result = new AsyncResult<int>();
        // Here the task is first requested after Cancel, so the handle has to remember that it was
        // cancelled.
        result.Cancel();
        Assert.True(result.Task.IsCanceled);
    }

    [Fact]
    public void AsAsyncResult_reports_the_exception_of_a_task_and_logs_it_once()
    {
        var loggedLineCount = 0;
        Log.MessageLogged += CountLine;
        // The task has already failed when it is converted, and nobody awaits it, so the log line
        // is the only notice besides result.Error.
        var result = Task.FromException<int>(new IOException("no power")).AsAsyncResult();
        world.RunFrame(0.1f);
        Log.MessageLogged -= CountLine;
        Assert.Contains("no power", result.Error);
        Assert.Equal(1, loggedLineCount);

        void CountLine(Engine.Diagnostics.LogLevel level, string line) => loggedLineCount++;
    }

    [Fact]
    public void A_routine_replaces_the_one_with_the_same_key_unless_duplicates_are_forbidden()
    {
        CoroutineRunner.StartRegisteredCoroutine("key", Run("first"));
        // Starting a second routine under "key" ends the first one, which has not yet logged its
        // name.
        CoroutineRunner.StartRegisteredCoroutine("key", Run("second"));
        world.RunFrame(0.1f);
        Assert.Equal(["second"], log);
        // The second routine is waiting at its last yield and so still occupies the key. With
        // _throwOnDuplicate the new routine is refused, and the message names the key.
        Assert.Contains("'key'", Assert.Throws<OperationCanceledException>(
            () => CoroutineRunner.StartRegisteredCoroutine("key", Run("third"), _throwOnDuplicate: true)).Message);

        IEnumerator Run(string name)
        {
            yield return null;
            log.Add(name);
            yield return null;
        }
    }

    [Fact]
    public void A_routine_that_fails_frees_its_key()
    {
        CoroutineRunner.StartRegisteredCoroutine("key", Fail());
        // The routine throws during this frame, yet RunFrame returns normally and the key no
        // longer counts as registered, so there is nothing left to stop.
        world.RunFrame(0.1f);
        Assert.False(CoroutineRunner.HasRegisteredCoroutine("key"));
        Assert.False(CoroutineRunner.StopRegisteredCoroutine("key"));

        static IEnumerator Fail()
        {
            yield return null;
            throw new IOException("a routine that fails");
        }
    }

    [Fact]
    public async Task Only_one_caller_holds_the_lock_at_a_time()
    {
        var mainThreadLock = new MainThreadLock();
        var firstLock = mainThreadLock.Lock();
        // A free lock is granted immediately, without a frame.
        Assert.True(firstLock.IsCompletedSuccessfully);
        var (secondLock, thirdLock) = (mainThreadLock.Lock(), mainThreadLock.Lock());
        world.RunFrame(0.1f);
        // Running a frame does not help the waiting callers as long as the first one has not
        // disposed what it got from Lock.
        Assert.False(secondLock.IsCompleted);
        (await firstLock).Dispose();
        world.RunFrame(0.1f);
        // One release admits one caller: if both or neither had entered, the exclusive or would be
        // false.
        Assert.True(secondLock.IsCompleted ^ thirdLock.IsCompleted);
        Assert.True(mainThreadLock.LockActive);
    }
}
