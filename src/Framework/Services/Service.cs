namespace Quorvell.GameFramework;

/// <summary>Finds services by their class, a base class or an interface.</summary>
public static class Service
{
    public static T Get<T>() where T : class => ServiceProvider.GetService<T>();

    public static T? TryGet<T>() where T : class => ServiceProvider.TryGetService<T>();

    public static T[] GetAll<T>() => ServiceProvider.GetServices<T>();

    public static IService Get(Type _serviceType) => ServiceProvider.GetService(_serviceType);

    /// <summary>Calls the callback at once if the service is already initialised.</summary>
    public static void OnInitialised<T>(Action<T> _callback) where T : class =>
        ServiceProvider.OnInitialised(_callback);

    public static Task<T> OnInitialisedAsync<T>() where T : class => ServiceProvider.OnInitialisedAsync<T>();

    public static void Verify(string _serviceFieldName, object? _containerObject) { }

    /// <summary>Currently unused.</summary>
    public static void Verify(string _serviceFieldName, Type _containerObjectType, object? _containerObject) { }
}
