using Korvu.Utilities;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Async;

public class ThreadUtilitiesTests
{
    [Fact]
    public async Task A_game_knows_the_thread_that_started_it()
    {
        GameFrameworkBootstrapper.ResetStatics();
        Assert.True(ThreadUtilities.IsEngineMainThread);
        Assert.False(await Task.Factory.StartNew(() => ThreadUtilities.IsEngineMainThread,
            TaskCreationOptions.LongRunning));
    }
}
