namespace Korvu.Engine.Tasks;

public static class TaskExtensions
{
    /// <summary>Lets a task run by itself. What ends it early reaches the log once, and the game goes on.</summary>
    public static void Forget(this Task task)
    {
        // Not an async void: a host that counts those, as test runners do, would wait for work that nobody waits for.
        _ = Watch();

        async Task Watch()
        {
            try
            {
                await task;
            }
            catch (Exception error)
            {
                Log.Unhandled(error);
            }
        }
    }
}
