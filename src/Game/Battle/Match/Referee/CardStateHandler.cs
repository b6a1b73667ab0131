namespace Varnkit;

/// <summary>Handles events about the state of cards. Currently there are no such events.</summary>
public class CardStateHandler(MasterServerManager server) : ServerHandler(server);
