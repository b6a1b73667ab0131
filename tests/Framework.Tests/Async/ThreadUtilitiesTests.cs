/*
 * Checks that ResetStatics makes its calling thread the main thread, while a LongRunning task,
 * which the default scheduler gives its own thread, is not.
 */
using Korvu.Utilities;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Async;

public class ThreadUtilitiesTests
{
    [Fact]
    public async Task Only_the_thread_that_resets_the_framework_is_the_main_thread()
    {
        GameFrameworkBootstrapper.ResetStatics();
        Assert.True(ThreadUtilities.IsEngineMainThread);
        var isNewThreadMainThread = await Task.Factory.StartNew(() => ThreadUtilities.IsEngineMainThread,
            TaskCreationOptions.LongRunning);
        Assert.False(isNewThreadMainThread);
    }
}
