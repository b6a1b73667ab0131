namespace Varnkit;

/// <summary>A place for what cards report about their state; so far they report nothing.</summary>
public class CardStateHandler(MasterServerManager server) : ServerHandler(server);
