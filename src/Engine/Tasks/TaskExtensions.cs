namespace Korvu.Engine.Tasks;

public static class TaskExtensions
{
    /// <summary>Lets a task run by itself; its fault reaches the log once and the game goes on.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            Log.Unhandled(error);
        }
    }
}
