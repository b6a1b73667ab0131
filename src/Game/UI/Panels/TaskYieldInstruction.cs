namespace Quorvell.UIPanels;

/// <summary>Lets a routine wait for a task. If the task fails, its exception is thrown in the routine.</summary>
public sealed class TaskYieldInstruction(Task _task) : WaitCondition
{
    public override bool KeepWaiting
    {
        get
        {
            if (_task.IsFaulted)
                _task.GetAwaiter().GetResult();
            return !_task.IsCompleted;
        }
    }
}
