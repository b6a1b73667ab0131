namespace Korvu.Server;

/// <summary>The sign-in of an Apple device. The platform fills <see cref="Create"/>; elsewhere there is none.</summary>
public interface IAppleAuthManager
{
    static Func<IAppleAuthManager>? Create { get; set; }

    /// <summary>Lets the answers through, once a frame.</summary>
    void Update();

    /// <summary>Shows the sign-in sheet, and answers once: with a credential, or with an error.</summary>
    void LoginWithAppleId(Action<object?> onSuccess, Action onError);
}
