/*
 * Lets callers start a task without awaiting it, by awaiting it here and logging its exception,
 * including that of a cancellation.
 */
namespace Korvu.Engine.Tasks;

public static class TaskExtensions
{
    public static void Forget(this Task task)
    {
        _ = LogExceptionAsync();

        async Task LogExceptionAsync()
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
