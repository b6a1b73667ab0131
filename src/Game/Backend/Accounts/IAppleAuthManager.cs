namespace Korvu.Server;

/// <summary>The sign-in of Apple devices. <see cref="Create"/> is null on all other devices.</summary>
public interface IAppleAuthManager
{
    static Func<IAppleAuthManager>? Create { get; set; }

    /// <summary>Must be called in every frame to receive answers.</summary>
    void Update();

    /// <summary>Shows the sign-in dialog. Calls back once, either with a credential or with an error.</summary>
    void LoginWithAppleId(Action<object?> onSuccess, Action onError);
}
