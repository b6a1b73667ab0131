using Korvu.Utilities;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Async;

public class ThreadUtilitiesTests
{
    [Fact]
    public async Task The_thread_that_resets_the_framework_counts_as_the_main_thread()
    {
        GameFrameworkBootstrapper.ResetStatics();
        Assert.True(ThreadUtilities.IsEngineMainThread);
        Assert.False(await Task.Factory.StartNew(() => ThreadUtilities.IsEngineMainThread,
            TaskCreationOptions.LongRunning));
    }
}
