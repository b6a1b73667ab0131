namespace Korvu.Engine.Inputs;

/// <summary>Links that open the game: one may have started it, others arrive while it runs.</summary>
public sealed class DeepLinks
{
    /// <summary>The link that started the game, or nothing.</summary>
    public string LaunchedBy { get; set; } = "";

    public event Action<string>? Activated;

    public void Open(string link) => Activated?.Invoke(link);
}
