/*
 * Holds the phone's push token, which PushNotificationService reads to register the device.
 * InitEssentials publishes the service in the static instance, takes the platform's IPushMessaging
 * and asks it for the token, which can also arrive through an event. Without push messaging it
 * stops early, and FirebaseApp throws.
 */
namespace Korvu.Game.Backend;

/// <summary>Requests a phone's token for push messages. Does nothing on desktop computers.</summary>
public sealed class FirebaseMessagingService : IServiceAsync, ILoadingScreenService
{
    public static FirebaseMessagingService? instance;

    IPushMessaging? pushMessaging;

    public IPushMessaging FirebaseApp =>
        pushMessaging ?? throw new InvalidOperationException("Firebase has not successfully initialised");

    /// <summary>Null before the token has arrived, and on devices without push messages.</summary>
    public string? DeviceToken { get; set; }

    public string EssentialsLoadingMessage => "Setup Firebase";

    public string FinalLoadingMessage => "Firebase Loaded";

    public string LoadingScreenMessage => "Firebase Messaging Loading";

    public float PercentComplete => 0;

    public async Task InitEssentials()
    {
        instance = this;
        pushMessaging = IPushMessaging.Instance;
        if (pushMessaging is null)
            return;
        // An error is only logged, so the loading goes on without a token.
        try
        {
            // Subscribed before the request, so a token announced while it runs is kept.
            pushMessaging.DeviceTokenReceived += token => DeviceToken = token;
            pushMessaging.MessageReceived += sender => Log.Info("Received a new message from: " + sender);
            DeviceToken = await pushMessaging.GetDeviceTokenAsync();
        }
        catch (Exception error)
        {
            Log.Error(error.Message);
        }
    }

    public Task InitFinal() => Task.CompletedTask;
}
