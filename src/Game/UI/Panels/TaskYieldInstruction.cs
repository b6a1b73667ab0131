namespace Quorvell.UIPanels;

/// <summary>Waits for a task. A cancelled one counts as done, a failed one throws in the routine that waits.</summary>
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
