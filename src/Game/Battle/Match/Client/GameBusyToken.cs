namespace Korvu;

/// <summary>Until the token is released, friends see that the player is busy.</summary>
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
