/*
 * Passes links to the subscribers of Opened; without a subscriber, an opened link is dropped.
 */
namespace Korvu.Engine.Inputs;

public sealed class DeepLinks
{
    public string LaunchLink { get; set; } = "";

    /// <summary>Not raised for <see cref="LaunchLink"/>.</summary>
    public event Action<string>? Opened;

    public void Open(string link) => Opened?.Invoke(link);
}
