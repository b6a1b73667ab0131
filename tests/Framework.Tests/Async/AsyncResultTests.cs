/*
 * Tests the handle AsyncResult together with the helpers for keyed routines and for locking on the
 * main thread. A handle passes one outcome on to its callbacks, its Task and the routines that
 * yield it. Callbacks run at once, while routines and waiting locks need world.Step to get
 * further. The list heard collects what was called, in order.
 */
using System.Collections;
using Korvu.Engine.Diagnostics;
using Korvu.Engine.Scenes;
using Korvu.Utilities;
using Quorvell.Async;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Async;

public sealed class AsyncResultTests : IDisposable
{
    readonly World world = new();
    readonly List<string> heard = [];

    public void Dispose() => world.Dispose();

    [Fact]
    public async Task A_result_reaches_callbacks_tasks_and_routines_once()
    {
        var result = new AsyncResult<int>(value => heard.Add($"success {value}"), error => heard.Add("error"));
        result.OnComplete += () => heard.Add("complete");
        result.OnSuccess += () => heard.Add("success");
        var task = result.Task;
        GlobalCoroutine.StartGlobalCoroutine(WaitFor());
        // The first Complete calls OnComplete, then OnSuccess, then the callback with the value.
        // The second is ignored, so 4 appears nowhere.
        result.Complete(3).Complete(4);
        Assert.Equal(["complete", "success", "success 3"], heard);
        Assert.Equal(3, await task);
        world.Step(0.1f);
        Assert.Equal("routine", heard[^1]);

        heard.Clear();
        // The handle is already complete, so this callback runs while it is being added.
        result.OnSuccessResult += value => heard.Add($"late {value}");
        result.OnError += _ => heard.Add("never");
        Assert.Equal(["late 3"], heard);

        IEnumerator WaitFor()
        {
            yield return result;
            heard.Add("routine");
        }
    }

    [Fact]
    public void A_failure_gives_its_text_and_its_exception()
    {
        var failed = AsyncResult<string>.CreateAlreadyFailed("no bone", "crumbs");
        failed.OnError += error => heard.Add(error!);
        Assert.Equal(["no bone"], heard);
        Assert.Equal("crumbs", failed.Result);
        // A failure that has only a text reaches the task as an InvalidOperationException, inside
        // the AggregateException that Task.Exception returns.
        Assert.Equal("no bone",
            Assert.IsType<InvalidOperationException>(failed.Task.Exception!.InnerException).Message);

        var thrown = new AsyncResult<string>();
        var error = new IOException("no power");
        Assert.Same(error, Assert.Throws<IOException>(() => { thrown.FailWithException(error); }));
        Assert.Same(error, thrown.Task.Exception!.InnerException);
        // The handle has already failed, so the second call returns it instead of throwing.
        Assert.Same(thrown, thrown.FailWithException(error));
    }

    [Fact]
    public void A_cancelled_handle_cancels_its_task_whenever_that_is_read_and_can_still_be_settled()
    {
        // The task of one handle is read before Cancel and that of the other after it, since both
        // orders must give a cancelled task.
        var (before, after) = (new AsyncResult<int>(), new AsyncResult<int>());
        var task = before.Task;
        before.Cancel();
        after.Cancel();
        Assert.True(task.IsCanceled);
        Assert.True(after.Task.IsCanceled);
        after.OnSuccessResult += value => heard.Add($"{value}");
        // Cancel does not settle the handle, so its callbacks still receive a value.
        after.Complete(1);
        Assert.Equal(["1"], heard);
    }

    [Fact]
    public void The_fault_of_a_task_reaches_the_handle_and_the_log_once()
    {
        var errors = 0;
        Log.Written += Count;
        var result = Task.FromException<int>(new IOException("no power")).AsAsyncResult();
        world.Step(0.1f);
        // The handler is removed before the assertions, so a failing one cannot leave it attached
        // to the static event.
        Log.Written -= Count;
        Assert.Contains("no power", result.Error);
        Assert.Equal(1, errors);

        void Count(Engine.Diagnostics.LogLevel level, string line) => errors++;
    }

    [Fact]
    public void Only_one_routine_runs_per_key_and_the_key_is_free_afterwards()
    {
        CoroutineRunner.StartRegisteredCoroutine("key", Run("first"));
        // The same key stops the first routine before it gets past its first yield, so "first" is
        // never heard.
        CoroutineRunner.StartRegisteredCoroutine("key", Run("second"));
        world.Step(0.1f);
        Assert.Equal(["second"], heard);
        Assert.Contains("'key'", Assert.Throws<OperationCanceledException>(
            () => CoroutineRunner.StartRegisteredCoroutine("key", Run("third"), _throwOnDuplicate: true)).Message);
        // This step makes the second routine throw. The exception does not leave Step, and the key
        // is released as after a normal end.
        world.Step(0.1f);
        Assert.False(CoroutineRunner.HasRegisteredCoroutine("key"));
        Assert.False(CoroutineRunner.StopRegisteredCoroutine("key"));

        IEnumerator Run(string name)
        {
            yield return null;
            heard.Add(name);
            yield return null;
            throw new IOException("a routine that fails");
        }
    }

    [Fact]
    public async Task The_lock_lets_one_in_at_a_time()
    {
        var door = new MainThreadLock();
        var first = door.Lock();
        Assert.True(first.IsCompletedSuccessfully);
        var (second, third) = (door.Lock(), door.Lock());
        world.Step(0.1f);
        Assert.False(second.IsCompleted);
        (await first).Dispose();
        world.Step(0.1f);
        // Exactly one of the two waiting callers gets the lock, and the test leaves open which.
        // LockActive stays true because that caller now holds it.
        Assert.True(second.IsCompleted ^ third.IsCompleted);
        Assert.True(door.LockActive);
    }
}
