namespace Korvu.Engine.Inputs;

/// <summary>Links to the game, for example in an e-mail. They can start the game or arrive while it runs.</summary>
public sealed class DeepLinks
{
    /// <summary>The link that started the game, or an empty string.</summary>
    public string LaunchLink { get; set; } = "";

    public event Action<string>? Activated;

    public void Open(string link) => Activated?.Invoke(link);
}
