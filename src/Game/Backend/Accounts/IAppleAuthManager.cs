namespace Korvu.Server;

/// <summary>Apple's sign-in. <see cref="Create"/> is null on devices without it.</summary>
public interface IAppleAuthManager
{
    static Func<IAppleAuthManager>? Create { get; set; }

    /// <summary>Must be called in every frame during a sign-in.</summary>
    void Update();

    /// <summary>Shows the sign-in dialog, and then calls one of the two actions.</summary>
    void LoginWithAppleId(Action<object?> onSuccess, Action onError);
}
