namespace Korvu.Engine.Inputs;

/// <summary>Links that open the game. They can start the game or arrive while it is running.</summary>
public sealed class DeepLinks
{
    /// <summary>The link that started the game, or an empty string.</summary>
    public string LaunchLink { get; set; } = "";

    public event Action<string>? Activated;

    public void Open(string link) => Activated?.Invoke(link);
}
