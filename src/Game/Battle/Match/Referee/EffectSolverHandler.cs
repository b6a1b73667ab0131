using Korvu.Realtime;

namespace Varnkit;

/// <summary>Lets the current player use the power of the creature.</summary>
public class EffectSolverHandler(MasterServerManager server) : ServerHandler(server)
{
    public override void OnEvent(EventData data)
    {
        if (data.Code == NetworkProtocol.SendKorvuPower)
            OnSendPower(data.Content, data.Sender);
    }

    public virtual void OnSendPower(object? data, int sender)
    {
        var message = Read<ActivateKorvuPowerMessage>(data);
        if (server.Hear(message.playerNetId, sender) is not { korvPower: { } power } player
            || server.Refuses(player, Rulebook.WhyNotUsePower(server.gameState, player, message.targetInfo)))
            return;
        server.Grant();
        player.mana.Pay(power.korvuPowerCost);
        server.Relay(player, NetworkProtocol.ActivateKorvuPower, message);
        server.Apply(solver => solver.ActivateAbility(player, power, message.targetInfo));
    }
}
