namespace Quorvell.UIPanels;

/// <summary>One request for a popup: what it says, and who waits for the answer.</summary>
public sealed class PopupSettings
{
    /// <summary>Waits for the answer; none before the request is sent and after it has been answered.</summary>
    public TaskCompletionSource<string>? PopupCompletionSource { get; set; }

    /// <summary>Without one the popup shows its own title.</summary>
    public LocStruct? TitleLocStruct { get; set; }

    public LocStruct? BodyTextLocStruct { get; set; }

    /// <summary>Called when the request comes to be on the screen.</summary>
    public Action<UIPanel>? OnShown { get; set; }

    internal bool IsCancelled => PopupCompletionSource is { Task.IsCanceled: true };

    internal void Answer(string result)
    {
        PopupCompletionSource?.TrySetResult(result);
        PopupCompletionSource = null;
    }
}
