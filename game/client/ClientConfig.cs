namespace Grimtread.Client;

// SHELL(flow)
public static class ClientConfig
{
    public static class VehicleAnimation
    {
        public const float HitJumpTime = 1;
        public const float HitJumpAmplitude = 1;
        public const float HitTint = 1;
    }

    public static class Store
    {
        public static string GoogleLink => "";
    }
}
