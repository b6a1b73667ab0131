namespace Quorvell.UIPanels;

/// <summary>One request to show a popup: its texts, and the task that receives the answer.</summary>
public sealed class PopupSettings
{
    /// <summary>Completes with the answer. Null before the request is sent and after it is answered.</summary>
    public TaskCompletionSource<string>? PopupCompletionSource { get; set; }

    /// <summary>Null for the popup's own title.</summary>
    public LocStruct? TitleLocStruct { get; set; }

    public LocStruct? BodyTextLocStruct { get; set; }

    /// <summary>Called when the request is shown.</summary>
    public Action<UIPanel>? OnShown { get; set; }

    internal bool IsCancelled => PopupCompletionSource is { Task.IsCanceled: true };

    internal void Answer(string result)
    {
        PopupCompletionSource?.TrySetResult(result);
        PopupCompletionSource = null;
    }
}
