namespace Korvu.Server;

public interface IAppleAuthManager
{
    /// <summary>Null on devices without Apple's sign-in.</summary>
    static Func<IAppleAuthManager>? Create { get; set; }

    /// <summary>Must be called in every frame during a sign-in.</summary>
    void Update();

    /// <param name="onSuccess">Receives an <see cref="AppleIDCredential"/>.</param>
    void LoginWithAppleId(Action<object?> onSuccess, Action onError);
}
