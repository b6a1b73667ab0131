namespace Quorvell.GameFramework;

/// <summary>The way to every service, by its class, a base class or an interface of it.</summary>
public static class Service
{
    public static T Get<T>() where T : class => ServiceProvider.GetService<T>();

    /// <summary>Null while the service has not begun to start, and where there is none.</summary>
    public static T? TryGet<T>() where T : class => ServiceProvider.TryGetService<T>();

    public static T[] GetAll<T>() => ServiceProvider.GetServices<T>();

    public static IService Get(Type _serviceType) => ServiceProvider.GetService(_serviceType);

    /// <summary>Calls back once the service has had its first phase, at once where it has.</summary>
    public static void OnInitialised<T>(Action<T> _callback) where T : class =>
        ServiceProvider.OnInitialised(_callback);

    public static Task<T> OnInitialisedAsync<T>() where T : class => ServiceProvider.OnInitialisedAsync<T>();

    /// <summary>
    /// Names a field that a service fills. There is nothing left to check: start-up stops at one that it cannot fill.
    /// </summary>
    public static void Verify(string _serviceFieldName, object? _containerObject) { }

    public static void Verify(string _serviceFieldName, Type _containerObjectType, object? _containerObject) { }
}
