namespace Korvu.Engine.Tasks;

public static class TaskExtensions
{
    /// <summary>Runs a task without waiting for it. Exceptions are logged.</summary>
    public static void Forget(this Task task)
    {
        // An async void method would be shorter, but test runners wait for async void methods.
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
