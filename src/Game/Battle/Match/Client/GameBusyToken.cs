namespace Korvu;

/// <summary>Friends see that the player is busy until all of these tokens are released.</summary>
public sealed class GameBusyToken
{
    GameBusyToken() { }

    public static event Action<GameBusyToken>? OnBusyTokenCreate;
    public static event Action<GameBusyToken>? OnBusyTokenRelease;

    public static GameBusyToken Create()
    {
        var token = new GameBusyToken();
        OnBusyTokenCreate?.Invoke(token);
        return token;
    }

    public void Release() => OnBusyTokenRelease?.Invoke(this);
}
