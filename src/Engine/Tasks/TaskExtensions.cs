namespace Korvu.Engine.Tasks;

public static class TaskExtensions
{
    /// <summary>Runs a task without waiting for it. Exceptions are logged.</summary>
    public static void Forget(this Task task)
    {
        _ = Watch();

        async Task Watch()
        {
            try
            {
                await task;
            }
            catch (Exception error)
            {
                Log.UnhandledError(error);
            }
        }
    }
}
