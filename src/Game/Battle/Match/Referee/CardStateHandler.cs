namespace Varnkit;

/// <summary>Currently unused.</summary>
public class CardStateHandler(MasterServerManager server) : ServerHandler(server);
