namespace Korvu.Server;

/// <summary>Where the running server is reached; known once it listens.</summary>
public sealed class ServerAddress(ServerOptions options)
{
    public string Local { get; internal set; } = options.Address;

    public string Public => (options.PublicAddress ?? Local).TrimEnd('/');
}
