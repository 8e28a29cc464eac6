namespace Grimtread.Client;

// SHELL(flow)
public static class ClientConfig
{
    public static class Store
    {
        public static string GoogleLink => "";
    }
}
